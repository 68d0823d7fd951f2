using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Follows whoever has charmed him, for as long as it lasts. He stands beside him, and where he gets no nearer, until his charmer has moved
/// on.
/// </summary>
public sealed class HeroFindCharmPath : PreparedTask
{
    /// <summary>So much room is left between the two.</summary>
    private const float Gap = 0.1f;

    /// <summary>Who comes nowhere for so many seconds stops.</summary>
    private const float Patience = 0.2f;

    /// <summary>So far the charmer must have gone before he follows again.</summary>
    private const float MovedOn = 1f;

    private Headway headway;

    /// <summary>Where the charmer was when he stopped.</summary>
    private Vector3? stoppedFor;

    protected override void Begin()
    {
        headway.Begin(Unit);
        stoppedFor = null;
    }

    protected override TreeStatus Act()
    {
        if (!Unit.IsInPlay() || !Unit.m_CharmStatus)
            return TreeStatus.Success;
        if (Unit.Unmovable() || Unit.Immobilize() || StandsStill())
            Steering.Stop();
        else if (Status.CanFindPathTarget() && !Steering.GetIsOpenAIFind())
        {
            Steering.OpenAIFindPath(MoveType.Charm_Move);
            headway.Begin(Unit);
        }
        return TreeStatus.Running;
    }

    private bool StandsStill()
    {
        if (Unit.CurTargetUnit is not { } charmer)
            return true;
        if (stoppedFor is { } place && Vector3.Distance(place, charmer.Position) < MovedOn)
            return true;
        var isBeside = Vector3.Distance(Unit.Position, charmer.Position) < Unit.m_collisionRadius + charmer.m_collisionRadius + Gap;
        var stops = isBeside || Steering.GetIsOpenAIFind() && headway.IsStuck(Unit, Patience);
        stoppedFor = stops ? charmer.Position : null;
        return stops;
    }
}
