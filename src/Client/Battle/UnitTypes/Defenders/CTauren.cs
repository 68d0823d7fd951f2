namespace GameHost;

/// <summary>
/// Charges, casts together with his fetter group, and answers every wound beyond his passive's threshold. A skill with several
/// destinations goes on from its target to the strongest troops of the enemy.
/// </summary>
public sealed class CTauren : CArmyDefensive
{
    private static readonly CombatProfile Own = Defender with
    {
        AdditionMode = AdditionMode.AllEntries,
        GroupRole = FetterGroupRole.Full,
        MovesThatHoldCast = SkillMoves.Assault,
        MovesWithArrivalClip = SkillMoves.Assault,
        RefusalMessages = CastRefusalMessages.Plain with { Busy = CastRefusalMessages.Plain.Busy + " uid = {1},_sid = {0}" },
    };

    private readonly Dictionary<uint, CTroop> reached = [];
    private readonly HpTrigger rage;

    public CTauren() => rage = Has(new HpTrigger(Recurrence.EveryTime, IsNoSoulHeart) { Match = PassiveMatchMode.Every });

    protected internal override CombatProfile Profile => Own;

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        rage.Check();
    }

    protected override void StartEntries(in SkillCast cast)
    {
        for (var turn = 0; turn < Math.Max(1, cast.Skill._destinationCount); turn++)
        {
            if ((turn == 0 ? cast.Target : NextDestination(cast.Target)) is not { } destination)
                break;
            if (destination.m_Troop is { } troop)
                reached[destination.tID] = troop;
            StartAllEntries(cast with { Target = destination });
        }
        reached.Clear();
    }

    protected override string EndClip() =>
        Status.GetActionName() == ActionName.Skill_Name ? ActionName.Skill_Name_End : ActionName.Skill_Name_1_End;

    /// <summary>With no troop left it is the target again; nobody, when none of the strongest troop is in play.</summary>
    private CUnit? NextDestination(CUnit target)
    {
        var troops = BFLogic.TroopObjDic;
        var strongest = BattleToolkits.Demanded_Troop_Max_Atk(CampIds.Other(m_camp), troops, reached);
        return troops.TryGetValue(strongest, out var troop) ? BattleToolkits.FindAnyActiveUnitByTroop(troop.UnitsMap) : target;
    }
}
