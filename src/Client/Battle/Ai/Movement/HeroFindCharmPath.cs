using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Makes a charmed unit follow its charmer while the charm lasts. It stops next to the charmer or when it gets stuck, until the charmer has
/// moved on.
/// </summary>
public sealed class HeroFindCharmPath : SoldierTaskWithSetup
{
    /// <summary>Distance that a charmed unit keeps from the unit that it follows, from edge to edge.</summary>
    private const float GapToCharmer = 0.1f;

    /// <summary>Seconds without progress after which the charmed unit stops following.</summary>
    private const float StuckTimeout = 0.2f;

    /// <summary>Distance that the charmer must move before a stopped unit follows it again.</summary>
    private const float ResumeDistance = 1f;

    private StuckDetector stuckDetector;

    /// <summary>Position of the charmer when the unit stopped following it; null while the unit follows.</summary>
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
