namespace GameHost;

/// <summary>
/// Defender that charges, takes part in joint casts and casts a passive whenever its hit points are beyond the threshold. Skills with
/// several destinations continue from their target to the strongest enemy troops.
/// </summary>
public sealed class CTauren : CArmyDefensive
{
    private static readonly CombatBehaviourProfile Own = Defender with
    {
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        GroupRole = JointCastRole.Full,
        MovesThatExtendCast = SkillMoveTypeSet.Assault,
        MovesWithArrivalClip = SkillMoveTypeSet.Assault,
        RefusalMessages = CastRejectionLogMessages.Plain with { Busy = CastRejectionLogMessages.Plain.Busy + " uid = {1},_sid = {0}" },
    };

    private readonly Dictionary<uint, CTroop> reached = [];
    private readonly HpThresholdCastAbility rage;

    public CTauren() => rage = AddAbility(new HpThresholdCastAbility(HpThresholdRepeatMode.EveryTime, IsNotSoulHeart)
    {
        ResultSelection = PassiveResultSelectionMode.Every,
    });

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        rage.Check();
    }

    protected override void StartDeliveries(in SkillCastPlan plan)
    {
        for (var turn = 0; turn < Math.Max(1, plan.Skill._destinationCount); turn++)
        {
            if ((turn == 0 ? plan.Target : FindNextTarget(plan.Target)) is not { } destination)
                break;
            if (destination.m_Troop is { } troop)
                reached[destination.tID] = troop;
            StartAllDeliveries(plan with { Target = destination });
        }
        reached.Clear();
    }

    protected override string ClosingClip() =>
        Status.GetActionName() == ActionName.Skill_Name ? ActionName.Skill_Name_End : ActionName.Skill_Name_1_End;

    /// <summary>
    /// Returns the next target of a skill that visits several troops: an active soldier of the strongest enemy troop not visited yet, or
    /// null if that troop has none. If all troops were visited, returns the original target.
    /// </summary>
    private CUnit? FindNextTarget(CUnit originalTarget)
    {
        var troops = BFLogic.TroopObjDic;
        var strongest = BattleToolkits.Demanded_Troop_Max_Atk(CampIds.Other(m_camp), troops, reached);
        return troops.TryGetValue(strongest, out var troop) ? BattleToolkits.FindAnyActiveUnitByTroop(troop.UnitsMap) : originalTarget;
    }
}
