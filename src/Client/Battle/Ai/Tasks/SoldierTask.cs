using Engine;

namespace GameHost;

/// <summary>A task in a soldier's tree. It fails when the soldier is gone.</summary>
public abstract class SoldierTask : BehaviourTask
{
    protected CUnit Unit { get; private set; } = null!;

    protected StatusManager Status => Unit.m_StatusManager;

    protected UnitAiFindPath Steering => Unit.Steering;

    protected HeroAI Mind => Unit.AI!;

    protected BattleSequenceSkillInfo? CurrentSkill => Mind.FindSkill(Unit.CurSkillId);

    protected static TreeStatus Is(bool holds) => holds ? TreeStatus.Success : TreeStatus.Failure;

    protected override void OnLoad() => Unit = Owner.Get<CUnit>()!;

    protected sealed override TreeStatus OnRun() => Unit.Exists() ? Act() : TreeStatus.Failure;

    protected abstract TreeStatus Act();
}

/// <summary>A task that prepares itself each time the tree comes to it.</summary>
public abstract class PreparedTask : SoldierTask
{
    protected sealed override void OnStart()
    {
        if (Unit.Exists())
            Begin();
    }

    /// <summary>Runs each time the tree comes to the task, before <see cref="SoldierTask.Act"/>.</summary>
    protected virtual void Begin() { }
}

/// <summary>A task that does one thing and always succeeds.</summary>
public abstract class SoldierDeed : SoldierTask
{
    protected sealed override TreeStatus Act()
    {
        Do();
        return TreeStatus.Success;
    }

    protected abstract void Do();
}
