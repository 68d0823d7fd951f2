using Engine;

namespace GameHost;

/// <summary>Succeeds if the unit is in play and controls itself.</summary>
public sealed class HeroIsAlive : SoldierTask
{
    protected override BehaviourStatus Act() => Is(!Unit.m_BehaviorTreeReady && Unit.IsValidTarget() && !Unit.Cooperate()
        && !Status.isInBornAction() && !Status.isRoarsNameAction());
}

public sealed class HeroIsUnmovable : SoldierTask
{
    protected override BehaviourStatus Act() => Is(Unit.Unmovable() || Unit.Cooperate() || !Unit.Activate());
}

/// <summary>Succeeds while the unit attacks or casts.</summary>
public class HeroIsAttackAction : SoldierTask
{
    protected override BehaviourStatus Act() => Is(Status.IsAttackingOrCasting());
}

public sealed class HeroIsChangeTreeToSword : HeroIsAttackAction;

/// <summary>Succeeds while the unit casts.</summary>
public sealed class HeroIsSkillAction : SoldierTask
{
    /// <summary>Whether to keep running until the cast ends and then fail, instead of succeeding during the cast.</summary>
    public bool mIsRunning;

    protected override BehaviourStatus Act() =>
        !Status.isInSequenceSkill() ? BehaviourStatus.Failure : mIsRunning ? BehaviourStatus.Running : BehaviourStatus.Success;
}

public sealed class HeroStop : AlwaysSucceedingSoldierTask
{
    protected override void Execute() => Unit.StopAction("HeroStop", false);
}

/// <summary>Succeeds on its first run and fails afterwards.</summary>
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
