using Engine;

namespace GameHost;

/// <summary>Takes the nearest enemy who suits his common attack.</summary>
public sealed class HeroFindTarget : SoldierTask
{
    protected override BehaviourStatus Act() => Is((Unit.CurTargetUnit = Unit.FindTargetInAllEnemy()) is not null);
}

/// <summary>He has a target worth fighting. Somebody who taunts him takes its place.</summary>
public sealed class HeroHaveTarget : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (Unit.CurTargetUnit is null)
            return BehaviourStatus.Failure;
        if (Unit.m_TauntInfo is { IsActive: true, mTauntTarget: { } taunter })
            Unit.CurTargetUnit = taunter;
        return Is(Unit.CurTargetUnit.IsValidTarget());
    }
}

/// <summary>Fails, and forgets the target, when that is dead or out of play.</summary>
public sealed class HeroTargetIsAlive : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (!Unit.CurTargetUnit.IsValidTarget())
            Unit.CurTargetUnit = null;
        return Is(Unit.CurTargetUnit is not null);
    }
}

public sealed class HeroClearTarget : AlwaysSucceedsTask
{
    protected override void Execute() => Unit.CurTargetUnit = null;
}
