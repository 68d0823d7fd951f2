namespace GameHost;

/// <summary>
/// The passive results of one type that a unit type acts on, looked up once per life. If several passive skills have such a result, the
/// last one in the skill book is used. Enumerating it reads the current results from the skill book; it is empty if nothing was found.
/// </summary>
public sealed class Passive
{
    private readonly PassivenessManager? book;
    private readonly int psid;
    private readonly List<int> rids;
    private readonly bool byPosition;

    private Passive(PassivenessManager? book, int psid, List<int> rids, bool byPosition)
    {
        this.book = book;
        this.psid = psid;
        this.rids = rids;
        this.byPosition = byPosition;
    }

    public delegate bool PassiveResultFilter(BattleSequenceSkillInfo_Pas skill, PassiveResults result);

    public static Passive None { get; } = new(null, 0, [], false);

    public bool IsFound => book is not null;

    /// <summary>Id of the passive skill that has the results; 0 if the unit has no such skill.</summary>
    public int Psid => psid;

    /// <summary>All results of the same passive skill, not only those of the requested type.</summary>
    public List<PassiveResults> AllResults => book?.PassivityContainsKey(psid)?._passiveResultsList ?? NoResults;

    public PassiveResults? First
    {
        get
        {
            var results = GetEnumerator();
            return results.MoveNext() ? results.Current : null;
        }
    }

    private static List<PassiveResults> NoResults { get; } = [];

    /// <summary>Filter for <see cref="Find"/>: accepts only results that every n-th kill of the unit triggers.</summary>
    public static bool TriggersOnKills(BattleSequenceSkillInfo_Pas skill, PassiveResults result) => result._struckDownCount > 0;

    public static Passive Find(
        PassivenessManager book, PassiveResultsType type, PassiveResultSelectionMode mode, PassiveResultFilter? filter)
    {
        var (psid, rids) = (0, new List<int>());
        foreach (var skill in book.GetPassivitySkillTreeDic().Values)
        {
            foreach (var result in skill._passiveResultsList ?? NoResults)
            {
                if (result._prType != (int)type || filter?.Invoke(skill, result) == false)
                    continue;
                if (mode is PassiveResultSelectionMode.First or PassiveResultSelectionMode.Last)
                    rids.Clear();
                psid = skill._psid;
                rids.Add(result._rid);
                if (mode == PassiveResultSelectionMode.First)
                    break;
            }
        }
        return rids.Count == 0 ? None : new Passive(book, psid, rids, mode == PassiveResultSelectionMode.ByPosition);
    }

    /// <summary>Whether this result was matched, in any passive skill.</summary>
    public bool Is(PassiveResults result) => rids.Contains(result._rid);

    public Enumerator GetEnumerator() => new(this, AllResults);

    private bool Matches(PassiveResults result, int position) =>
        byPosition ? position < rids.Count && rids[position] == result._rid : Is(result);

    public struct Enumerator(Passive passive, List<PassiveResults> results)
    {
        private int position = -1;

        public readonly PassiveResults Current => results[position];

        public bool MoveNext()
        {
            while (++position < results.Count)
            {
                if (passive.Matches(results[position], position))
                    return true;
            }
            return false;
        }
    }
}
