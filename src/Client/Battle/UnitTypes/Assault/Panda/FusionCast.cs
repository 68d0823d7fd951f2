using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A joint cast in which a group becomes one. Each of them leaps to the middle of the troop and vanishes; the first to do so wakes
/// the troop's companions, who have waited out of play.
/// </summary>
internal sealed class FusionCast : UnitAbility
{
    private const float MaxVanishDelay = 1f;
    private const float BirthTime = 0.9f;

    /// <summary>The effect unit with which a companion begins to fight, if the tables have it.</summary>
    private const int OpeningUid = 3520;

    private Vector3 goal;
    private float speed;
    private float leapTimeLeft;

    /// <summary>The leap is the middle part of the cast's clip. One that was broken off does not go on in another skill's.</summary>
    private bool IsInMidAction => Unit.Book.iZoariumType(Unit.Book.GetSkillIDCur())
        && Unit.Status.GetActionName() is ActionName.Skill_Name or ActionName.Skill_Name_1 or ActionName.Skill_Name_2;

    public void Begin(BattleSequenceSkillInfo skill)
    {
        var pace = Unit.m_Speed_Action > 0f ? Unit.m_Speed_Action : 1f;
        leapTimeLeft = skill._actionTime_2 / pace;
        goal = Unit.m_Troop!.GetTroopPosition_Center() with { Y = Unit.Position.Y };
        speed = leapTimeLeft > 0f ? Vector3.Distance(Unit.Position, goal) / leapTimeLeft : 0f;
        var actionTime = skill._actionTime_1 / pace + leapTimeLeft + skill._actionTime_3 / pace;
        Unit.InterruptWithCast(Unit.StartRoutine(Vanishing(Math.Min(actionTime, MaxVanishDelay), skill)));
    }

    protected internal override void OnReset() => leapTimeLeft = 0f;

    protected internal override void OnStep()
    {
        if (leapTimeLeft <= 0f || !IsInMidAction)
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
                Wake(member, troop, skill);
        }
        Unit.m_Sacrifice = true;
        troop.TroopsData_Record.UpdateDTroopsdata_MaxHp(troop);
        troop.UpdateTroopWipeOut(); // the companion may have fallen during the leap
    }

    private void Wake(CUnit companion, CTroop troop, BattleSequenceSkillInfo skill)
    {
        var middle = troop.GetTroopPosition_Center();
        var towardsOrigin = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(-middle.X, -middle.Z));
        companion.HandleOnInitPostion(middle, towardsOrigin);
        companion.SetVoidUnit(false, 0f);
        companion.m_BehaviorTreeReady = true;
        companion.GetStatusManager().PlayAnimation(ActionName.Born_Name);
        Unit.InterruptWithCast(Unit.StartRoutine(Releasing(companion)));

        Dictionary<uint, CUnit> group = [];
        BattleToolkits.FindUnit_With_Fetter(group, troop.UnitsMap, Unit.m_fetter, isForce: true);
        CompanionInheritance.TransferTo([.. group.Values], companion, skill);
        companion.Attributes.UpdateUnitNavRadius(BattleSkillsLogic.InitialRadius);
        companion.m_serverSoliderID = 0;
    }

    private IEnumerator Releasing(UnitRef born)
    {
        yield return Wait.StepsFor(BirthTime);
        if (born.Unit is not { } companion)
            yield break;
        companion.m_BehaviorTreeReady = false;
        if (BattleSkillsManager.Instance.BattleSkillInfoDic.TryGetValue(OpeningUid, out var opening))
            Unit.Apply(opening, companion, companion.Position);
    }
}
