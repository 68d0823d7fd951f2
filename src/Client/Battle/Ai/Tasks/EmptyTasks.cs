using Engine;

namespace GameHost;

/// <summary>A name that a tree may use, but for which this game has nothing to do.</summary>
public abstract class NoOpTask : AlwaysSucceedsTask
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
