using Engine;

namespace GameHost;

/// <summary>A task in a soldier's tree. It fails when the soldier is gone.</summary>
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

/// <summary>A task that prepares itself each time the tree comes to it.</summary>
public abstract class TaskWithSetup : SoldierTask
{
    protected sealed override void OnStart()
    {
        if (Unit.Exists())
            Setup();
    }

    /// <summary>Runs each time the tree comes to the task, before <see cref="SoldierTask.Act"/>.</summary>
    protected virtual void Setup() { }
}

/// <summary>A task that does one thing and always succeeds.</summary>
public abstract class AlwaysSucceedsTask : SoldierTask
{
    protected sealed override BehaviourStatus Act()
    {
        Execute();
        return BehaviourStatus.Success;
    }

    protected abstract void Execute();
}
