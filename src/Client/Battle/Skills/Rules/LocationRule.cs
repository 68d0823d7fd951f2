using static GameHost.BattleToolkits;
using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>
/// What a location code chooses: first a troop, then something in it. Commanders aim by these rules, armies hand out and cast
/// their skills by them. Which codes count for whom, and what the others mean, is the caller's business.
/// </summary>
public sealed record LocationRule
{
    private const int Highest = 0;
    private const int Lowest = 1;

    private static readonly Dictionary<int, LocationRule> ByCode = new()
    {
        [6] = AtEnemies(Demanded_Troop_Max_Hp, TroopPick.MostHp),
        [7] = AtFriends(Demanded_Troop_Min_Hp, TroopPick.LeastHp),
        [13] = AtEnemies(Demanded_Troop_Max_Amount, TroopPick.Centre),
        [18] = AtFriends(LargestOfDefenders, TroopPick.Leader),
        [51] = AtFriends(Demanded_Troop_Min_Hp, TroopPick.LeastHp),
        [52] = AtEnemies(Strongest, TroopPick.MostAttack),
        [53] = AtEnemies(Demanded_Troop_Max_Amount, TroopPick.MostHp),
        [54] = AtFriends(LargestOf(Demanded_Troop_Career_Near), TroopPick.MostHp) with { NeedsUnit = false },
        [55] = AtEnemies(StrongestOfRanged, TroopPick.MostHp) with { NeedsUnit = false },
        [56] = AtFriends((camp, troops, _) => Strongest(camp, troops, null), TroopPick.MostAttack) with
        {
            NeedsUnit = false,
            TakesTroop = false,
        },
        [58] = AtFriends(LargestOf(Demanded_Troop_Career_Near), TroopPick.Everyone),
        [59] = AtFriends(LargestOf(Demanded_Troop_Career_Long), TroopPick.Everyone),
    };

    private readonly TroopQuery query;
    private readonly bool isAtEnemies;

    private LocationRule(TroopQuery query, TroopPick pick, bool isAtEnemies) =>
        (this.query, Pick, this.isAtEnemies) = (query, pick, isAtEnemies);

    /// <summary>The id of a troop of this camp; 0 for none.</summary>
    private delegate uint TroopQuery(int camp, Troops troops, Troops? taken);

    private delegate void TroopKind(List<uint> found, int camp, Troops? troops, Troops? taken);

    public TroopPick Pick { get; }

    /// <summary>A commander's aim fails when nobody in the troop fits.</summary>
    public bool NeedsUnit { get; private init; } = true;

    /// <summary>A commander's next pass prefers another troop.</summary>
    public bool TakesTroop { get; private init; } = true;

    /// <summary>Null for a code that chooses no troop.</summary>
    public static LocationRule? Of(int code) => ByCode.GetValueOrDefault(code);

    /// <summary>The troop for a caster of this camp. Most rules pass over the troops in <paramref name="taken"/>.</summary>
    public CTroop? ChooseTroop(int camp, Troops troops, Troops? taken = null) =>
        troops.GetValueOrDefault(query(isAtEnemies ? Camps.Other(camp) : camp, troops, taken));

    /// <summary>Null when nobody fits, or when the rule means no single soldier.</summary>
    public CUnit? ChooseUnit(CTroop troop) => Pick switch
    {
        TroopPick.MostHp => FindUnit_With_Hp(troop.UnitsMap, Highest, null),
        TroopPick.LeastHp => FindUnit_With_Hp(troop.UnitsMap, Lowest, null),
        TroopPick.MostAttack => FindUnit_With_AttackValue(troop.UnitsMap, Highest),
        TroopPick.Leader => FindUnit_With_Leader(troop.UnitsMap, 0),
        _ => null,
    };

    private static LocationRule AtFriends(TroopQuery query, TroopPick pick) => new(query, pick, isAtEnemies: false);

    private static LocationRule AtEnemies(TroopQuery query, TroopPick pick) => new(query, pick, isAtEnemies: true);

    private static uint Strongest(int camp, Troops troops, Troops? taken) => Demanded_Troop_Max_Atk(camp, troops, taken);

    private static uint LargestOfDefenders(int camp, Troops troops, Troops? taken) =>
        Found(Demanded_Troop_Max_Amount(Listed(Demanded_Troop_Defensive, camp, troops, taken), troops, null))
        ?? Demanded_Troop_Min_Hp(camp, troops, taken);

    private static TroopQuery LargestOf(TroopKind kind) => (camp, troops, taken) =>
        Found(Demanded_Troop_Max_Amount(Listed(kind, camp, troops, taken), troops, null)) ?? Demanded_Troop_Max_Amount(camp, troops, taken);

    private static uint StrongestOfRanged(int camp, Troops troops, Troops? taken) =>
        Found(Demanded_Troop_Max_Atk(Listed(Demanded_Troop_Career_Long, camp, troops, taken), troops)) ?? Strongest(camp, troops, null);

    private static List<uint> Listed(TroopKind kind, int camp, Troops troops, Troops? taken)
    {
        TempUInt.Clear();
        kind(TempUInt, camp, troops, taken);
        return TempUInt;
    }

    private static uint? Found(uint tid) => tid != 0 ? tid : null;
}
