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
        [6] = ForEnemies(Demanded_Troop_Max_Hp, TroopMemberChoice.MostHp),
        [7] = ForFriends(Demanded_Troop_Min_Hp, TroopMemberChoice.LeastHp),
        [13] = ForEnemies(Demanded_Troop_Max_Amount, TroopMemberChoice.Center),
        [18] = ForFriends(LargestOfDefenders, TroopMemberChoice.Leader),
        [51] = ForFriends(Demanded_Troop_Min_Hp, TroopMemberChoice.LeastHp),
        [52] = ForEnemies(Strongest, TroopMemberChoice.MostAttack),
        [53] = ForEnemies(Demanded_Troop_Max_Amount, TroopMemberChoice.MostHp),
        [54] = ForFriends(LargestOf(Demanded_Troop_Career_Near), TroopMemberChoice.MostHp) with { NeedsUnit = false },
        [55] = ForEnemies(StrongestOfRanged, TroopMemberChoice.MostHp) with { NeedsUnit = false },
        [56] = ForFriends((camp, troops, _) => Strongest(camp, troops, null), TroopMemberChoice.MostAttack) with
        {
            NeedsUnit = false,
            MarksTroopAsTaken = false,
        },
        [58] = ForFriends(LargestOf(Demanded_Troop_Career_Near), TroopMemberChoice.WholeTroop),
        [59] = ForFriends(LargestOf(Demanded_Troop_Career_Long), TroopMemberChoice.WholeTroop),
    };

    private readonly TroopQuery query;
    private readonly bool targetsEnemies;

    private LocationRule(TroopQuery query, TroopMemberChoice pick, bool isAtEnemies) =>
        (this.query, Pick, this.targetsEnemies) = (query, pick, isAtEnemies);

    /// <summary>The id of a troop of this camp; 0 for none.</summary>
    private delegate uint TroopQuery(int camp, Troops troops, Troops? taken);

    private delegate void TroopListQuery(List<uint> found, int camp, Troops? troops, Troops? taken);

    public TroopMemberChoice Pick { get; }

    /// <summary>A commander's aim fails when nobody in the troop fits.</summary>
    public bool NeedsUnit { get; private init; } = true;

    /// <summary>A commander's next pass prefers another troop.</summary>
    public bool MarksTroopAsTaken { get; private init; } = true;

    /// <summary>Null for a code that chooses no troop.</summary>
    public static LocationRule? Of(int code) => ByCode.GetValueOrDefault(code);

    /// <summary>The troop for a caster of this camp. Most rules pass over the troops in <paramref name="taken"/>.</summary>
    public CTroop? ChooseTroop(int camp, Troops troops, Troops? taken = null) =>
        troops.GetValueOrDefault(query(targetsEnemies ? CampIds.Other(camp) : camp, troops, taken));

    /// <summary>Null when nobody fits, or when the rule means no single soldier.</summary>
    public CUnit? ChooseUnit(CTroop troop) => Pick switch
    {
        TroopMemberChoice.MostHp => FindUnit_With_Hp(troop.UnitsMap, Highest, null),
        TroopMemberChoice.LeastHp => FindUnit_With_Hp(troop.UnitsMap, Lowest, null),
        TroopMemberChoice.MostAttack => FindUnit_With_AttackValue(troop.UnitsMap, Highest),
        TroopMemberChoice.Leader => FindUnit_With_Leader(troop.UnitsMap, 0),
        _ => null,
    };

    private static LocationRule ForFriends(TroopQuery query, TroopMemberChoice choice) => new(query, choice, isAtEnemies: false);

    private static LocationRule ForEnemies(TroopQuery query, TroopMemberChoice choice) => new(query, choice, isAtEnemies: true);

    private static uint Strongest(int camp, Troops troops, Troops? taken) => Demanded_Troop_Max_Atk(camp, troops, taken);

    private static uint LargestOfDefenders(int camp, Troops troops, Troops? taken) =>
        NullIfNone(Demanded_Troop_Max_Amount(ListCandidates(Demanded_Troop_Defensive, camp, troops, taken), troops, null))
        ?? Demanded_Troop_Min_Hp(camp, troops, taken);

    private static TroopQuery LargestOf(TroopListQuery kind) => (camp, troops, taken) =>
        NullIfNone(Demanded_Troop_Max_Amount(ListCandidates(kind, camp, troops, taken), troops, null))
        ?? Demanded_Troop_Max_Amount(camp, troops, taken);

    private static uint StrongestOfRanged(int camp, Troops troops, Troops? taken) =>
        NullIfNone(Demanded_Troop_Max_Atk(ListCandidates(Demanded_Troop_Career_Long, camp, troops, taken), troops))
        ?? Strongest(camp, troops, null);

    private static List<uint> ListCandidates(TroopListQuery kind, int camp, Troops troops, Troops? taken)
    {
        TempUInt.Clear();
        kind(TempUInt, camp, troops, taken);
        return TempUInt;
    }

    private static uint? NullIfNone(uint tid) => tid != 0 ? tid : null;
}
