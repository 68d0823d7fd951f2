using Engine;

namespace GameHost;

/// <summary>A task that behaviour trees may contain but that does nothing in this game.</summary>
public abstract class NoOpTask : AlwaysSucceedingSoldierTask
{
    protected override void Execute() { }
}

public sealed class HeroRemoveFromAStarList : NoOpTask;

public sealed class HeroSetMapCantMove : NoOpTask;

public sealed class HeroSetScreenFalse : NoOpTask;

public sealed class HeroCurTreeIsThis : NoOpTask
{
    public BehaviorTreeType m_thisTreeTyoe;
}

public sealed class HeroSeekTarget : BehaviourTask
{
    protected override BehaviourStatus OnRun() => BehaviourStatus.Success;
}

public sealed class HeroIsScreen : BehaviourTask
{
    protected override BehaviourStatus OnRun() => BehaviourStatus.Failure;
}
