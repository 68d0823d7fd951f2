using Engine;

namespace GameHost;

/// <summary>Base of the tasks in a unit's behaviour tree. Fails if the unit no longer exists.</summary>
public abstract class SoldierTask : BehaviourTask
{
    protected CUnit Unit { get; private set; } = null!;

    protected StatusManager Status => Unit.m_StatusManager;

    protected UnitAiFindPath Steering => Unit.Steering;

    protected HeroAI Ai => Unit.AI!;

    protected BattleSequenceSkillInfo? CurrentSkill => Ai.FindSkill(Unit.CurSkillId);

    protected static BehaviourStatus Is(bool holds) => holds ? BehaviourStatus.Success : BehaviourStatus.Failure;

    protected override void OnLoad() => Unit = Owner.Get<CUnit>()!;

    protected sealed override BehaviourStatus OnRun() => Unit.Exists() ? Act() : BehaviourStatus.Failure;

    protected abstract BehaviourStatus Act();
}
