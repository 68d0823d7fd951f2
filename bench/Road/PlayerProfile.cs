namespace Bench;

/// <summary>A type of simulated player: how he spends his coins before a fight, and how he fights.</summary>
/// <param name="Hero">Id of the hero who leads the army.</param>
/// <param name="BuyNext">Buys one item; returns false if the player is saving or wants nothing more.</param>
internal sealed record PlayerProfile(string Name, string About, int Hero, Func<SimulatedPlayer, bool> BuyNext)
{
    private const int Roland = 1, Lyra = 2;
    private const int LevelsPerWeaponLevel = 4;
    private const int FirstCorps = 4;

    /// <summary>Two pairs of weapons that form combos.</summary>
    private static readonly int[] ComboPairs = [1, 2, 3, 6];

    /// <summary>Corps of each army kind in the order of recruitment, with their slots in the line-up.</summary>
    private static readonly (int Kind, int Slot)[] Recruits =
        [(103, 1), (304, 4), (402, 6), (504, 11), (203, 5), (302, 8), (404, 9), (502, 12)];

    public static readonly PlayerProfile[] All =
    [
        new("well", "fills the line-up gradually, and keeps corps and weapons at even levels", Lyra, SpendOptimally),
        new("hands", "the same, and first tries each floor fight with manual casting and with more training", Lyra, SpendOptimally)
        {
            ComparesCasting = true,
            WeaponSets = [ComboPairs, [1, 2, 3, 4], [1, 2, 4, 5]],
        },
        new("nothing", "spends nothing", Roland, _ => false),
        new("weapons", "buys only weapons", Lyra, me => me.UpgradeWeapon(Lowest(me.Weapons, me.WeaponSet))),
        new("first", "never changes the first corps, but trains them and buys weapons", Lyra, LevelEvenly),
        new("auto", "draws his corps, and repeats each lost fight of a floor until he wins it", Lyra, SpendOnCards) { IsPersistent = true },
        new("beginner", "the same, casting by hand like a beginner", Lyra, SpendOnCards)
        {
            IsPersistent = true,
            CastingSkill = ManualCastingSkill.Beginner,
        },
        new("good", "the same, casting by hand like a good player", Lyra, SpendOnCards)
        {
            IsPersistent = true,
            CastingSkill = ManualCastingSkill.Good,
        },
    ];

    /// <summary>Whether the player first tries each fight of a floor in all variants of <see cref="CastingComparison"/>.</summary>
    public bool ComparesCasting { get; init; }

    /// <summary>
    /// Whether the player earns coins and trains elsewhere after a defeat on a floor, and tries again. Others continue as if they had won.
    /// </summary>
    public bool IsPersistent { get; init; }

    /// <summary>How the player casts in the fights of the floors; null lets the game cast.</summary>
    public ManualCastingSkill? CastingSkill { get; init; }

    /// <summary>Sets of weapons to forge. The player goes through the whole game once with each.</summary>
    public int[][] WeaponSets { get; init; } = [ComboPairs];

    /// <summary>Returns the kind with the lowest level; those that the player does not have yet come first.</summary>
    public static int Lowest(IReadOnlyDictionary<int, int> levels, IEnumerable<int> kinds) => kinds.MinBy(levels.GetValueOrDefault);

    private static bool SpendOptimally(SimulatedPlayer me)
    {
        var waiting = Recruits.Where(recruit => !me.Corps.ContainsKey(recruit.Kind)).ToArray();
        return waiting.Length > 0 && WantsCorps(me) ? me.RecruitCorps(waiting[0].Kind, waiting[0].Slot) : LevelEvenly(me);
    }

    private static bool SpendOnCards(SimulatedPlayer me) =>
        me.Corps.Count < SimulatedPlayer.Slots && WantsCorps(me) ? me.DrawCard() : LevelEvenly(me);

    /// <summary>The player wants one more corps for each level of his best one.</summary>
    private static bool WantsCorps(SimulatedPlayer me) => me.Corps.Values.Max() > me.Corps.Count - FirstCorps;

    private static bool LevelEvenly(SimulatedPlayer me)
    {
        var (weapon, corps) = (Lowest(me.Weapons, me.WeaponSet), Lowest(me.Corps, me.Corps.Keys));
        return me.Weapons.GetValueOrDefault(weapon) < me.Corps[corps] / LevelsPerWeaponLevel
            ? me.UpgradeWeapon(weapon)
            : me.TrainCorps(corps);
    }
}
