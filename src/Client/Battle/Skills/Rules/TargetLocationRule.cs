using static GameHost.BattleToolkits;
using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>
/// The rule of a location code: it selects a troop, and then a soldier or position in it. Commanders aim by these rules; armies grant and
/// cast their skills by them. The callers decide which codes they support, and handle all others.
/// </summary>
public sealed record TargetLocationRule
{
    private const int Highest = 0;
    private const int Lowest = 1;

    private static readonly Dictionary<int, TargetLocationRule> ByCode = new()
    {
        [6] = ForEnemies(Demanded_Troop_Max_Hp, TroopMemberSelectionMode.MostHp),
        [7] = ForFriends(Demanded_Troop_Min_Hp, TroopMemberSelectionMode.LeastHp),
        [13] = ForEnemies(Demanded_Troop_Max_Amount, TroopMemberSelectionMode.Center),
        [18] = ForFriends(LargestOfDefenders, TroopMemberSelectionMode.Leader),
        [51] = ForFriends(Demanded_Troop_Min_Hp, TroopMemberSelectionMode.LeastHp),
        [52] = ForEnemies(Strongest, TroopMemberSelectionMode.MostAttack),
        [53] = ForEnemies(Demanded_Troop_Max_Amount, TroopMemberSelectionMode.MostHp),
        [54] = ForFriends(LargestOf(Demanded_Troop_Career_Near), TroopMemberSelectionMode.MostHp) with { RequiresSoldier = false },
        [55] = ForEnemies(StrongestOfRanged, TroopMemberSelectionMode.MostHp) with { RequiresSoldier = false },
        [56] = ForFriends((camp, troops, _) => Strongest(camp, troops, null), TroopMemberSelectionMode.MostAttack) with
        {
            RequiresSoldier = false,
            AvoidsRepeatedTroop = false,
        },
        [58] = ForFriends(LargestOf(Demanded_Troop_Career_Near), TroopMemberSelectionMode.WholeTroop),
        [59] = ForFriends(LargestOf(Demanded_Troop_Career_Long), TroopMemberSelectionMode.WholeTroop),
    };

    private readonly TroopQuery query;
    private readonly bool targetsEnemies;

    private TargetLocationRule(TroopQuery query, TroopMemberSelectionMode mode, bool targetsEnemies)
    {
        this.query = query;
        MemberSelection = mode;
        this.targetsEnemies = targetsEnemies;
    }

    /// <summary>
    /// Finds a troop of a camp and returns its id, or 0 if there is none. Most queries skip the troops in <paramref name="excluded"/>.
    /// </summary>
    private delegate uint TroopQuery(int camp, Troops troops, Troops? excluded);

    private delegate void TroopListQuery(List<uint> found, int camp, Troops? troops, Troops? excluded);

    public TroopMemberSelectionMode MemberSelection { get; }

    /// <summary>
    /// Whether a commander cannot cast if the rule finds no soldier in the selected troop. If false, the skill is then aimed at the origin
    /// of the battlefield.
    /// </summary>
    public bool RequiresSoldier { get; private init; } = true;

    /// <summary>
    /// Whether a commander excludes the selected troop from later aims of the same cast, so that other troops are selected.
    /// </summary>
    public bool AvoidsRepeatedTroop { get; private init; } = true;

    /// <summary>
    /// Returns the rule by which a location code selects a troop, such as the one with the least health. Null if it selects none.
    /// </summary>
    public static TargetLocationRule? Of(int locationCode) => ByCode.GetValueOrDefault(locationCode);

    /// <summary>
    /// Returns the troop at which a caster of this camp aims, or null if there is none. Most rules skip the troops in
    /// <paramref name="excluded"/>, at which the caster has already aimed.
    /// </summary>
    public CTroop? ChooseTroop(int camp, Troops troops, Troops? excluded = null) =>
        troops.GetValueOrDefault(query(targetsEnemies ? CampIds.Other(camp) : camp, troops, excluded));

    /// <summary>
    /// Returns the soldier in the troop at which the caster aims. Null if no soldier is suitable, or if the rule aims at the whole troop or
    /// its centre.
    /// </summary>
    public CUnit? ChooseUnit(CTroop troop) => MemberSelection switch
    {
        TroopMemberSelectionMode.MostHp => FindUnit_With_Hp(troop.UnitsMap, Highest, null),
        TroopMemberSelectionMode.LeastHp => FindUnit_With_Hp(troop.UnitsMap, Lowest, null),
        TroopMemberSelectionMode.MostAttack => FindUnit_With_AttackValue(troop.UnitsMap, Highest),
        TroopMemberSelectionMode.Leader => FindUnit_With_Leader(troop.UnitsMap, 0),
        _ => null,
    };

    private static TargetLocationRule ForFriends(TroopQuery query, TroopMemberSelectionMode mode) =>
        new(query, mode, targetsEnemies: false);

    private static TargetLocationRule ForEnemies(TroopQuery query, TroopMemberSelectionMode mode) =>
        new(query, mode, targetsEnemies: true);

    private static uint Strongest(int camp, Troops troops, Troops? excluded) => Demanded_Troop_Max_Atk(camp, troops, excluded);

    private static uint LargestOfDefenders(int camp, Troops troops, Troops? excluded) =>
        NullIfNone(Demanded_Troop_Max_Amount(ListCandidates(Demanded_Troop_Defensive, camp, troops, excluded), troops, null))
        ?? Demanded_Troop_Min_Hp(camp, troops, excluded);

    private static TroopQuery LargestOf(TroopListQuery kind) => (camp, troops, excluded) =>
        NullIfNone(Demanded_Troop_Max_Amount(ListCandidates(kind, camp, troops, excluded), troops, null))
        ?? Demanded_Troop_Max_Amount(camp, troops, excluded);

    private static uint StrongestOfRanged(int camp, Troops troops, Troops? excluded) =>
        NullIfNone(Demanded_Troop_Max_Atk(ListCandidates(Demanded_Troop_Career_Long, camp, troops, excluded), troops))
        ?? Strongest(camp, troops, null);

    private static List<uint> ListCandidates(TroopListQuery kind, int camp, Troops troops, Troops? excluded)
    {
        TempUInt.Clear();
        kind(TempUInt, camp, troops, excluded);
        return TempUInt;
    }

    private static uint? NullIfNone(uint tid) => tid != 0 ? tid : null;
}
