using Engine;

namespace GameHost;

/// <summary>Takes the nearest enemy who suits his common attack.</summary>
public sealed class HeroFindTarget : SoldierTask
{
    protected override TreeStatus Act() => Is((Unit.CurTargetUnit = Unit.FindTargetInAllEnemy()) is not null);
}

/// <summary>He has a target worth fighting. Somebody who taunts him takes its place.</summary>
public sealed class HeroHaveTarget : SoldierTask
{
    protected override TreeStatus Act()
    {
        if (Unit.CurTargetUnit is null)
            return TreeStatus.Failure;
        if (Unit.m_TauntInfo is { Binds: true, mTauntTarget: { } taunter })
            Unit.CurTargetUnit = taunter;
        return Is(Unit.CurTargetUnit.IsInPlay());
    }
}

/// <summary>Fails, and forgets the target, when that is dead or out of play.</summary>
public sealed class HeroTargetIsAlive : SoldierTask
{
    protected override TreeStatus Act()
    {
        if (!Unit.CurTargetUnit.IsInPlay())
            Unit.CurTargetUnit = null;
        return Is(Unit.CurTargetUnit is not null);
    }
}

public sealed class HeroClearTarget : SoldierDeed
{
    protected override void Do() => Unit.CurTargetUnit = null;
}
