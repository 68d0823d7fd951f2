using System.Numerics;

namespace GameHost;

/// <summary>
/// Mage that curses. When a cursed enemy dies, a passive hits the nearest soldier of its camp. Units that are cursed and also petrified or
/// poisoned are hit by another passive.
/// </summary>
public sealed class CHawkSacrifice : CArmyMagic
{
    private readonly Dictionary<uint, CUnit> nearbyUnits = [];
    private Passive legacy = Passive.None;
    private Passive doom = Passive.None;

    protected internal override CombatBehaviourProfile Profile => Mage;

    public override void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos)
    {
        if (!legacy.IsFound || nCamp == m_camp || unit is null || TimeLeft(unit, Identifiers.Curse_AddHarm_Status) is null)
            return;
        foreach (var result in legacy)
        {
            if (result._uidExtData is { } effect && NearestComrade(unit, nCamp, nDeadPos, result._radius) is { } comrade)
                Apply(effect, comrade, comrade.Position);
        }
    }

    public override void OnUpdateAttribute(CUnit unit, BattleFightInfo_Attribute attributeInfo, int reset, bool replace)
    {
        if (reset == 1 || CurseOverlapSeconds(unit, attributeInfo) is not { } seconds
            || TimeLeft(unit, Identifiers.Curse_DecDef_Status) > seconds)
            return;
        foreach (var result in doom)
        {
            foreach (var attribute in (result._uidExtData?._sattributeData).AsSpanOrEmpty())
                attribute._time = seconds;
            CastPassiveInResponse(result, unit);
        }
    }

    protected override void OnSetUp()
    {
        legacy = FindPassive(PassiveResultsType.Result_Dead_Skill, filter: Passive.TriggersOnKills);
        doom = FindPassive(PassiveResultsType.Result_Observe_UpdateAttribute, filter: Passive.TriggersOnKills);
    }

    /// <summary>
    /// Returns for how many seconds a unit will be cursed and also petrified or poisoned, now that a new effect has reached it; null if it
    /// will not be both.
    /// </summary>
    private static float? CurseOverlapSeconds(CUnit unit, BattleFightInfo_Attribute newEffect)
    {
        var other = (Identifiers)newEffect._identifiers switch
        {
            Identifiers.Petrifaction or Identifiers.Poisoning => TimeLeft(unit, Identifiers.Curse_AddHarm_Status),
            Identifiers.Curse_AddHarm_Status => Longer(TimeLeft(unit, Identifiers.Petrifaction), TimeLeft(unit, Identifiers.Poisoning)),
            _ => null,
        };
        return other is { } seconds ? Math.Min(seconds, newEffect._time - newEffect._timeCur) : null;

        static float? Longer(float? one, float? other) => one is null || other > one ? other : one;
    }

    /// <summary>Returns for how many more seconds the unit has the effect with this marker; null if it does not have it.</summary>
    private static float? TimeLeft(CUnit unit, Identifiers marker) =>
        unit.GetBufferManager().GetAttribute((int)marker) is { } effect ? Math.Max(0f, effect._time - effect._timeCur) : null;

    private CUnit? NearestComrade(CUnit fallen, int camp, Vector3 position, float radius)
    {
        BFLogic.CollectRound(position.X, position.Z, radius, nearbyUnits, camp);
        var (nearest, min) = (default(CUnit), float.MaxValue);
        foreach (var other in nearbyUnits.Values)
        {
            if (other != fallen && Vector3.Distance(position, other.Position) is var distance && distance < min)
                (nearest, min) = (other, distance);
        }
        nearbyUnits.Clear();
        return nearest;
    }
}
