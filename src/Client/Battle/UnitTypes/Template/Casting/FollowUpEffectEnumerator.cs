namespace GameHost;

/// <summary>Enumerates the follow-up effect units of all effect units of a skill, each with its index within its effect unit.</summary>
public struct FollowUpEffectEnumerator(BattleSequenceSkillInfo? skill)
{
    private int entry;
    private int index = -1;

    public (BattleSkillInfo FollowUp, int Index) Current { get; private set; }

    public readonly FollowUpEffectEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        for (; skill is not null && entry < skill.Entries.Length; (entry, index) = (entry + 1, -1))
        {
            if (skill.Entries[entry]._uidExtData is not { } followUps || ++index >= followUps.Count)
                continue;
            Current = (followUps[index], index);
            return true;
        }
        return false;
    }
}
