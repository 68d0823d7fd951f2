using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Joint cast that fuses a group into one unit. Each member leaps to the centre of the troop and disappears. The first to arrive activates
/// the troop's companions, which are inactive until then.
/// </summary>
internal sealed class SoldierFusionAbility : UnitAbility
{
    private const float MaxVanishDelay = 1f;
    private const float BirthTime = 0.9f;

    /// <summary>
    /// Id of the effect unit that is applied to the companion when it has appeared. Skipped if no such effect unit is configured.
    /// </summary>
    private const int CompanionBirthUid = 3520;

    private Vector3 goal;
    private float speed;
    private float leapTimeLeft;

    /// <summary>
    /// Whether the unit plays the middle clip of the fusion skill, during which it leaps to the centre of its troop. An interrupted leap
    /// must not continue while another skill's clip plays.
    /// </summary>
    private bool IsLeapClipPlaying => Unit.Book.iZoariumType(Unit.Book.GetSkillIDCur())
        && Unit.Status.GetActionName() is ActionName.Skill_Name or ActionName.Skill_Name_1 or ActionName.Skill_Name_2;

    public void Begin(BattleSequenceSkillInfo skill)
    {
        var actionSpeed = Unit.m_Speed_Action > 0f ? Unit.m_Speed_Action : 1f;
        leapTimeLeft = skill._actionTime_2 / actionSpeed;
        goal = Unit.m_Troop!.GetTroopPosition_Center() with { Y = Unit.Position.Y };
        speed = leapTimeLeft > 0f ? Vector3.Distance(Unit.Position, goal) / leapTimeLeft : 0f;
        var actionTime = skill._actionTime_1 / actionSpeed + leapTimeLeft + skill._actionTime_3 / actionSpeed;
        Unit.StopOnInterrupt(Unit.StartRoutine(Vanishing(Math.Min(actionTime, MaxVanishDelay), skill)));
    }

    protected internal override void OnReset() => leapTimeLeft = 0f;

    protected internal override void OnStep()
    {
        if (leapTimeLeft <= 0f || !IsLeapClipPlaying)
            return;
        leapTimeLeft -= Time.FixedStep;
        var direction = goal - Unit.Position;
        if (direction != Vector3.Zero)
            Unit.Owner.Position += Vector3.Normalize(direction) * speed * Time.FixedStep;
    }

    private IEnumerator Vanishing(float delay, BattleSequenceSkillInfo skill)
    {
        yield return Wait.StepsFor(delay);
        var troop = Unit.m_Troop!;
        Unit.SetVoidUnit(true, 0f);
        foreach (var member in troop.UnitsMap.Values)
        {
            if (member.IsCompanion && !member.Activate() && !member.UnitIsDead())
                ActivateCompanion(member, troop, skill);
        }
        Unit.m_Sacrifice = true;
        troop.TroopsData_Record.UpdateDTroopsdata_MaxHp(troop);
        troop.UpdateTroopWipeOut(); // the companion may have died during the leap
    }

    private void ActivateCompanion(CUnit companion, CTroop troop, BattleSequenceSkillInfo skill)
    {
        var middle = troop.GetTroopPosition_Center();
        var towardsOrigin = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(-middle.X, -middle.Z));
        companion.HandleOnInitPostion(middle, towardsOrigin);
        companion.SetVoidUnit(false, 0f);
        companion.m_BehaviorTreeReady = true;
        companion.GetStatusManager().PlayAnimation(ActionName.Born_Name);
        Unit.StopOnInterrupt(Unit.StartRoutine(Releasing(companion)));

        Dictionary<uint, CUnit> group = [];
        BattleToolkits.FindUnit_With_Fetter(group, troop.UnitsMap, Unit.m_fetter, isForce: true);
        SoldierFusionStatsMerger.MergeInto([.. group.Values], companion, skill);
        companion.Attributes.UpdateUnitNavRadius(BattleSkillsLogic.InitialRadius);
        companion.m_serverSoliderID = 0;
    }

    private IEnumerator Releasing(UnitRef companionRef)
    {
        yield return Wait.StepsFor(BirthTime);
        if (companionRef.Unit is not { } companion)
            yield break;
        companion.m_BehaviorTreeReady = false;
        if (BattleSkillsManager.Instance.BattleSkillInfoDic.TryGetValue(CompanionBirthUid, out var opening))
            Unit.Apply(opening, companion, companion.Position);
    }
}
