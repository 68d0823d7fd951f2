using Engine;

namespace GameHost;

/// <summary>Follows whoever has charmed him, for as long as it lasts.</summary>
public sealed class HeroFindCharmPath : SoldierTask
{
    protected override TreeStatus Act()
    {
        if (!Unit.IsInPlay() || !Unit.m_CharmStatus)
            return TreeStatus.Success;
        if (Unit.Unmovable() || Unit.Immobilize())
            Steering.Stop();
        else if (Status.CanFindPathTarget() && !Steering.GetIsOpenAIFind())
            Steering.OpenAIFindPath(MoveType.Charm_Move);
        return TreeStatus.Running;
    }
}
