namespace Bench;

/// <summary>A kind of player: what he does with his coins before a fight.</summary>
/// <param name="Hero">Who leads his army.</param>
/// <param name="BuyNext">Buys one thing; false when he saves, or wants no more.</param>
/// <param name="IsRehearsing">He first fights what he meets on a floor in all ways of <see cref="Rehearsal"/>.</param>
internal sealed record Habit(string Name, string About, int Hero, Func<Traveller, bool> BuyNext, bool IsRehearsing = false)
{
    private const int Roland = 1, Lyra = 2;
    private const int LevelsPerWeaponLevel = 4;

    /// <summary>Two pairs that belong together.</summary>
    private static readonly int[] Weapons = [1, 2, 3, 6];

    /// <summary>Some of each army kind, in the order in which they are hired, and where they stand beside the first corps.</summary>
    private static readonly (int Kind, int Place)[] Recruits =
        [(103, 1), (304, 4), (402, 6), (504, 11), (203, 5), (302, 8), (404, 9), (502, 12)];

    public static readonly Habit[] All =
    [
        new("well", "fills the line-up by and by, and keeps corps and weapons even", Lyra, SpendWell),
        new("hands", "the same, and first tries each fight of a floor by hand and with more training", Lyra, SpendWell, IsRehearsing: true),
        new("nothing", "spends nothing", Roland, _ => false),
        new("weapons", "buys only weapons", Lyra, me => me.Improve(Lowest(me.Weapons, Weapons))),
        new("first", "never changes the first corps, but trains them and buys weapons", Lyra, KeepEven),
    ];

    private static bool SpendWell(Traveller me)
    {
        var waiting = Recruits.Where(recruit => !me.Corps.ContainsKey(recruit.Kind)).ToArray();
        if (waiting.Length > 0 && me.Corps.Values.Max() > Recruits.Length - waiting.Length)
            return me.Hire(waiting[0].Kind, waiting[0].Place);
        return KeepEven(me);
    }

    private static bool KeepEven(Traveller me)
    {
        var (weapon, corps) = (Lowest(me.Weapons, Weapons), Lowest(me.Corps, me.Corps.Keys));
        return me.Weapons.GetValueOrDefault(weapon) < me.Corps[corps] / LevelsPerWeaponLevel ? me.Improve(weapon) : me.Raise(corps);
    }

    private static int Lowest(IReadOnlyDictionary<int, int> levels, IEnumerable<int> kinds) => kinds.MinBy(levels.GetValueOrDefault);
}
