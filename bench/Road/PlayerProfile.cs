namespace Bench;

/// <summary>A kind of player: what he does with his coins before a fight, and how he fights.</summary>
/// <param name="Hero">Who leads his army.</param>
/// <param name="BuyNext">Buys one thing; false when he saves, or wants no more.</param>
internal sealed record PlayerProfile(string Name, string About, int Hero, Func<SimulatedPlayer, bool> BuyNext)
{
    private const int Roland = 1, Lyra = 2;
    private const int LevelsPerWeaponLevel = 4;
    private const int FirstCorps = 4;

    /// <summary>Two pairs that belong together.</summary>
    private static readonly int[] Pairs = [1, 2, 3, 6];

    /// <summary>Some of each army kind, in the order in which they are hired, and their slots in the line-up.</summary>
    private static readonly (int Kind, int Slot)[] Recruits =
        [(103, 1), (304, 4), (402, 6), (504, 11), (203, 5), (302, 8), (404, 9), (502, 12)];

    public static readonly PlayerProfile[] All =
    [
        new("well", "fills the line-up by and by, and keeps corps and weapons even", Lyra, SpendOptimally),
        new("hands", "the same, and first tries each fight of a floor by hand and with more training", Lyra, SpendOptimally)
        {
            IsRehearsing = true,
            WeaponSets = [Pairs, [1, 2, 3, 4], [1, 2, 4, 5]],
        },
        new("nothing", "spends nothing", Roland, _ => false),
        new("weapons", "buys only weapons", Lyra, me => me.UpgradeWeapon(Lowest(me.Weapons, me.WeaponSet))),
        new("first", "never changes the first corps, but trains them and buys weapons", Lyra, LevelEvenly),
        new("auto", "draws his corps, and repeats each lost fight of a floor until he wins it", Lyra, SpendOnCards) { IsPersistent = true },
        new("beginner", "the same by a beginner's hand", Lyra, SpendOnCards) { IsPersistent = true, Hand = ManualCastingSkill.Beginner },
        new("good", "the same by a good hand", Lyra, SpendOnCards) { IsPersistent = true, Hand = ManualCastingSkill.Good },
    ];

    /// <summary>He first fights what he meets on a floor in all ways of <see cref="CastingComparison"/>.</summary>
    public bool IsRehearsing { get; init; }

    /// <summary>After a defeat on a floor he earns and trains elsewhere, and comes back. The others go on as if they had won.</summary>
    public bool IsPersistent { get; init; }

    /// <summary>Casts in the fights of the floors; null lets the game cast.</summary>
    public ManualCastingSkill? Hand { get; init; }

    /// <summary>The weapons that he forges. He goes the whole road with each set.</summary>
    public int[][] WeaponSets { get; init; } = [Pairs];

    private static bool SpendOptimally(SimulatedPlayer me)
    {
        var waiting = Recruits.Where(recruit => !me.Corps.ContainsKey(recruit.Kind)).ToArray();
        return waiting.Length > 0 && WantsCorps(me) ? me.Hire(waiting[0].Kind, waiting[0].Slot) : LevelEvenly(me);
    }

    private static bool SpendOnCards(SimulatedPlayer me) =>
        me.Corps.Count < SimulatedPlayer.Slots && WantsCorps(me) ? me.Draw() : LevelEvenly(me);

    /// <summary>One more for each level of those that he has.</summary>
    private static bool WantsCorps(SimulatedPlayer me) => me.Corps.Values.Max() > me.Corps.Count - FirstCorps;

    private static bool LevelEvenly(SimulatedPlayer me)
    {
        var (weapon, corps) = (Lowest(me.Weapons, me.WeaponSet), Lowest(me.Corps, me.Corps.Keys));
        return me.Weapons.GetValueOrDefault(weapon) < me.Corps[corps] / LevelsPerWeaponLevel ? me.UpgradeWeapon(weapon)
            : me.TrainCorps(corps);
    }

    private static int Lowest(IReadOnlyDictionary<int, int> levels, IEnumerable<int> kinds) => kinds.MinBy(levels.GetValueOrDefault);
}
