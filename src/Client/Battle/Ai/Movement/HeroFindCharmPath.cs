using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Follows whoever has charmed him, for as long as it lasts. He stands beside him, and where he gets no nearer, until his charmer has moved
/// on.
/// </summary>
public sealed class HeroFindCharmPath : TaskWithSetup
{
    /// <summary>So much room is left between the two.</summary>
    private const float GapToCharmer = 0.1f;

    /// <summary>Who comes nowhere for so many seconds stops.</summary>
    private const float StuckTimeout = 0.2f;

    /// <summary>So far the charmer must have gone before he follows again.</summary>
    private const float ResumeDistance = 1f;

    private StuckDetector stuckDetector;

    /// <summary>Where the charmer was when he stopped.</summary>
    private Vector3? charmerPositionWhenStopped;

    protected override void Setup()
    {
        stuckDetector.Begin(Unit);
        charmerPositionWhenStopped = null;
    }

    protected override BehaviourStatus Act()
    {
        if (!Unit.IsValidTarget() || !Unit.m_CharmStatus)
            return BehaviourStatus.Success;
        if (Unit.Unmovable() || Unit.Immobilize() || IsStandingStill())
            Steering.Stop();
        else if (Status.CanFindPathTarget() && !Steering.GetIsOpenAIFind())
        {
            Steering.OpenAIFindPath(MoveType.Charm_Move);
            stuckDetector.Begin(Unit);
        }
        return BehaviourStatus.Running;
    }

    private bool IsStandingStill()
    {
        if (Unit.CurTargetUnit is not { } charmer)
            return true;
        if (charmerPositionWhenStopped is { } position && Vector3.Distance(position, charmer.Position) < ResumeDistance)
            return true;
        var isBeside = Vector3.Distance(Unit.Position,
            charmer.Position) < Unit.m_collisionRadius + charmer.m_collisionRadius + GapToCharmer;
        var stops = isBeside || Steering.GetIsOpenAIFind() && stuckDetector.IsStuck(Unit, StuckTimeout);
        charmerPositionWhenStopped = stops ? charmer.Position : null;
        return stops;
    }
}
