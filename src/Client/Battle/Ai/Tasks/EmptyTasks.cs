using Engine;

namespace GameHost;

/// <summary>A name that a tree may use, but for which this game has nothing to do.</summary>
public abstract class EmptyTask : SoldierDeed
{
    protected override void Do() { }
}

public sealed class HeroRemoveFromAStarList : EmptyTask;

public sealed class HeroSetMapCantMove : EmptyTask;

public sealed class HeroSetScreenFalse : EmptyTask;

public sealed class HeroCurTreeIsThis : EmptyTask
{
    public BehaviorTreeType m_thisTreeTyoe;
}

public sealed class HeroSeekTarget : BehaviourTask
{
    protected override TreeStatus OnRun() => TreeStatus.Success;
}

public sealed class HeroIsScreen : BehaviourTask
{
    protected override TreeStatus OnRun() => TreeStatus.Failure;
}
