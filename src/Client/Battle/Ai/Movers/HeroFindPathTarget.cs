using Engine;

namespace GameHost;

/// <summary>Walks to his target until the common attack reaches it. The defenders of a gate stay where they are.</summary>
public sealed class HeroFindPathTarget : SoldierTask
{
    protected override TreeStatus Act()
    {
        if (!MayWalk())
        {
            Steering.Stop();
            return TreeStatus.Failure;
        }
        Steering.Keep(Unit.m_TauntInfo.Binds ? MoveType.Taunt_Move : MoveType.Normal_Move);
        var reaches = Mind.IsInAttackDistance(true);
        if (reaches)
            Steering.Stop();
        Status.SetIsCanAttack(reaches);
        return reaches ? TreeStatus.Success : TreeStatus.Running;
    }

    private bool MayWalk() => Unit.CurTargetUnit.IsInPlay() && !Unit.UnitIsDead() && Unit.CheckUnitIsCanMove()
        && Status.CanFindPathTarget() && !BattleResourcesManager.Instance.IsTowerDefence;
}
