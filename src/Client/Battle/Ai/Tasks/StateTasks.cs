using Engine;

namespace GameHost;

/// <summary>The soldier takes part in the fight and decides for himself.</summary>
public sealed class HeroIsAlive : SoldierTask
{
    protected override TreeStatus Act() => Is(!Unit.m_BehaviorTreeReady && Unit.IsInPlay() && !Unit.Cooperate()
        && !Status.isInBornAction() && !Status.isRoarsNameAction());
}

public sealed class HeroIsUnmovable : SoldierTask
{
    protected override TreeStatus Act() => Is(Unit.Unmovable() || Unit.Cooperate() || !Unit.Activate());
}

/// <summary>He is striking or casting.</summary>
public class HeroIsAttackAction : SoldierTask
{
    protected override TreeStatus Act() => Is(Status.IsBusy());
}

public sealed class HeroIsChangeTreeToSword : HeroIsAttackAction;

/// <summary>He is casting.</summary>
public sealed class HeroIsSkillAction : SoldierTask
{
    /// <summary>Waits for the end of the cast, and then fails.</summary>
    public bool mIsRunning;

    protected override TreeStatus Act() =>
        !Status.isInSequenceSkill() ? TreeStatus.Failure : mIsRunning ? TreeStatus.Running : TreeStatus.Success;
}

public sealed class HeroStop : SoldierDeed
{
    protected override void Do() => Unit.StopAction("HeroStop", false);
}

/// <summary>Succeeds once in the life of its tree.</summary>
public sealed class HeroAIExecuteOnce : BehaviourTask
{
    private bool hasRun;

    protected override TreeStatus OnRun()
    {
        var status = hasRun ? TreeStatus.Failure : TreeStatus.Success;
        hasRun = true;
        return status;
    }
}
