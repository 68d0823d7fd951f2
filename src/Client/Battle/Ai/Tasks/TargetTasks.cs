using Engine;

namespace GameHost;

/// <summary>Targets the nearest enemy that the common attack can hit.</summary>
public sealed class HeroFindTarget : SoldierTask
{
    protected override BehaviourStatus Act() => Is((Unit.CurTargetUnit = Unit.FindTargetInAllEnemy()) is not null);
}

/// <summary>Succeeds if the unit has a valid target. A taunting enemy replaces the current one.</summary>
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

/// <summary>Fails and clears the target if it is dead or cannot be targeted.</summary>
public sealed class HeroTargetIsAlive : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (!Unit.CurTargetUnit.IsValidTarget())
            Unit.CurTargetUnit = null;
        return Is(Unit.CurTargetUnit is not null);
    }
}

public sealed class HeroClearTarget : AlwaysSucceedingSoldierTask
{
    protected override void Execute() => Unit.CurTargetUnit = null;
}
