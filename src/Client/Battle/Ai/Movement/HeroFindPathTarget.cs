using Engine;

namespace GameHost;

/// <summary>Walks to the target until the common attack reaches it. The defenders of a gate do not walk.</summary>
public sealed class HeroFindPathTarget : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (!CanWalk())
        {
            Steering.Stop();
            return BehaviourStatus.Failure;
        }
        Steering.EnsureMoving(Unit.m_TauntInfo.IsActive ? MoveType.Taunt_Move : MoveType.Normal_Move);
        var reaches = Ai.IsInAttackDistance(true);
        if (reaches)
            Steering.Stop();
        Status.SetIsCanAttack(reaches);
        return reaches ? BehaviourStatus.Success : BehaviourStatus.Running;
    }

    private bool CanWalk() => Unit.CurTargetUnit.IsValidTarget() && !Unit.UnitIsDead() && Unit.CheckUnitIsCanMove()
        && Status.CanFindPathTarget() && !BattleResourcesManager.Instance.IsTowerDefence;
}
