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

/// <summary>A task with a setup that runs each time the tree enters it.</summary>
public abstract class SoldierTaskWithSetup : SoldierTask
{
    protected sealed override void OnStart()
    {
        if (Unit.Exists())
            Setup();
    }

    /// <summary>
    /// Prepares the task. Called each time the behaviour tree enters it, before the first call of <see cref="SoldierTask.Act"/>.
    /// </summary>
    protected virtual void Setup() { }
}

/// <summary>A task that always succeeds.</summary>
public abstract class AlwaysSucceedingSoldierTask : SoldierTask
{
    protected sealed override BehaviourStatus Act()
    {
        Execute();
        return BehaviourStatus.Success;
    }

    protected abstract void Execute();
}
