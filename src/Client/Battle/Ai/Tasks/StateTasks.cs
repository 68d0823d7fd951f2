using Engine;

namespace GameHost;

/// <summary>The soldier takes part in the fight and decides for himself.</summary>
public sealed class HeroIsAlive : SoldierTask
{
    protected override BehaviourStatus Act() => Is(!Unit.m_BehaviorTreeReady && Unit.IsValidTarget() && !Unit.Cooperate()
        && !Status.isInBornAction() && !Status.isRoarsNameAction());
}

public sealed class HeroIsUnmovable : SoldierTask
{
    protected override BehaviourStatus Act() => Is(Unit.Unmovable() || Unit.Cooperate() || !Unit.Activate());
}

/// <summary>He is striking or casting.</summary>
public class HeroIsAttackAction : SoldierTask
{
    protected override BehaviourStatus Act() => Is(Status.IsAttackingOrCasting());
}

public sealed class HeroIsChangeTreeToSword : HeroIsAttackAction;

/// <summary>He is casting.</summary>
public sealed class HeroIsSkillAction : SoldierTask
{
    /// <summary>Waits for the end of the cast, and then fails.</summary>
    public bool mIsRunning;

    protected override BehaviourStatus Act() =>
        !Status.isInSequenceSkill() ? BehaviourStatus.Failure : mIsRunning ? BehaviourStatus.Running : BehaviourStatus.Success;
}

public sealed class HeroStop : AlwaysSucceedsTask
{
    protected override void Execute() => Unit.StopAction("HeroStop", false);
}

/// <summary>Succeeds once in the life of its tree.</summary>
public sealed class HeroAIExecuteOnce : BehaviourTask
{
    private bool hasRun;

    protected override BehaviourStatus OnRun()
    {
        var status = hasRun ? BehaviourStatus.Failure : BehaviourStatus.Success;
        hasRun = true;
        return status;
    }
}
