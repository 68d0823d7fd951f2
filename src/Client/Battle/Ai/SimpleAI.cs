using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>AI without behaviour trees: casts a ready skill, otherwise walks to the nearest enemy and attacks it.</summary>
public sealed partial class SimpleAI : Component
{
    /// <summary>Square of the distance to the target at which the unit stops walking, even if its attack cannot hit the target.</summary>
    private const float StopDistanceSquared = 0.25f;

    private bool isStart;
    private CUnit? unit;
    private UnitAiFindPath? unitAiFindPath;

    private CUnit Unit => unit!;

    private UnitAiFindPath Steering => unitAiFindPath!;

    private HeroAI Ai => Unit.AI!;

    private bool CannotAct => Unit.m_BehaviorTreeReady || Unit.Unmovable() || Unit.UnitIsDead();

    public void init()
    {
        unit = Owner.Get<CUnit>();
        unitAiFindPath = unit?.GetProvider<UnitAiFindPath>();
        (hasArrived, isStart) = (false, false);
    }

    public void SetSimpleAiIsStart(bool isStart) => this.isStart = isStart;

    protected override void OnDisabled() => unitAiFindPath?.UnInitData();

    protected override void OnFixedStep()
    {
        if (!isStart || !unit.Exists() || unit.BFLogic is not { IsFighting: true, Pause: false })
            return;
        if (Unit.FollowsGateLane())
            MarchOnGate();
        else if (!FollowsTree() && (CannotAct || !Fight()))
            StandStill();
    }

    /// <summary>
    /// Whether a behaviour tree controls the unit. <see cref="SimpleAI"/> must then do nothing, or the two would make the unit stop and
    /// start in turns.
    /// </summary>
    private bool FollowsTree()
    {
        foreach (var tree in Unit.ArrayBehaviorTree)
            if (tree is { IsOn: true })
                return true;
        return false;
    }

    /// <summary>
    /// Makes the unit cast a skill if one is ready. Otherwise it walks to its target and attacks
    /// it; without a target, it first chooses the nearest enemy. Returns false if there is none.
    /// </summary>
    private bool Fight()
    {
        if (IsActingOrCasting())
            return true;
        if (!Unit.CurTargetUnit.IsValidTarget() || Unit.CurTargetUnit == Unit)
            Unit.CurTargetUnit = Unit.FindTargetInAllEnemy();
        if (Unit.CurTargetUnit is not { } target)
            return false;
        var reaches = !Unit.m_CharmStatus && Ai.IsInAttackDistance(true);
        Unit.GetStatusManager().SetIsCanAttack(reaches);
        if (reaches)
            Attack(target);
        else
            WalkTo(target);
        return true;
    }

    private void StandStill()
    {
        if (!Steering.GetIsOpenAIFind())
            return;
        Steering.Stop();
        if (!Unit.UnitIsDead())
            Unit.StopAction("UpdateSimpleAI()", false);
    }

    private void WalkTo(CUnit target)
    {
        if (!Unit.CheckUnitIsCanMove() || Vector3.DistanceSquared(Owner.Position, target.Position) < StopDistanceSquared)
            Steering.Stop();
        else if (!Steering.GetIsOpenAIFind() && Unit.GetStatusManager().CanFindPathTarget())
            Steering.OpenAIFindPath(MoveType.Normal_Move);
    }

    private void Attack(CUnit? target)
    {
        Steering.Stop();
        Unit.StopAction("UpdateSimpleAI()", false);
        if (!Ai.CanAttack(ref target))
            return;
        var (book, addition) = (Unit.GetInitiativenessManager(), AttackAdditionSelector.None);
        if (book.GetCommonSkill()._sid != 0)
            (Unit.IsOpenRotate, addition) = (true, AttackAdditionSelector.SelectByChance(book.GetCommonSkill_Addition()));
        Unit.PlayAttack(target!, true, addition);
        Unit.m_attackCount++;
    }

    private bool IsActingOrCasting() => Unit.GetStatusManager().IsAttackingOrCasting() || Ai.CanUseSkill() > 0 && TrySkill(Unit.CurSkillId);

    /// <summary>
    /// Casts a skill, and returns false if that is not possible. Stops the unit's action and movement in any case. If the skill moves the
    /// unit, only requests it from the unit's behaviour trees and returns true.
    /// </summary>
    private bool TrySkill(int sid)
    {
        Unit.StopAction("m_unit.AI.CanUseSkill()", false);
        Steering.CloseAIFindPath();
        if (Ai.FindSkill(sid) is not { } skill)
            return false;
        Unit.UnitSkillTreeChangeType = RequestFor((MoveType)skill._moveType);
        if (Unit.UnitSkillTreeChangeType != SkillTreeChangeType.None)
            return true;
        if (!Ai.CanUseSkillId(sid))
            return false;
        Ai.Cast(sid, skill._nocuity == (int)Nocuity.Opposite ? Unit.CurTargetUnit : Unit);
        Ai.ResetCounterOf(sid);
        return true;
    }

    private static SkillTreeChangeType RequestFor(MoveType move) => move is MoveType.FixedDistanceAssault or MoveType.Skill_Jump_Back
        ? SkillTreeChangeType.None
        : BehaviourTreeByMoveType.RequestFor(move);
}
