using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Makes a charmed unit follow its charmer while the charm lasts. It stops next to the charmer or when it gets stuck, until the charmer has
/// moved on.
/// </summary>
public sealed class HeroFindCharmPath : SoldierTaskWithSetup
{
    /// <summary>Distance, from edge to edge, at which a charmed unit stops next to its charmer.</summary>
    private const float GapToCharmer = 0.1f;

    /// <summary>A charmed unit stops following its charmer after it has made no progress for this number of seconds.</summary>
    private const float StuckTimeout = 0.2f;

    /// <summary>Distance that the charmer must move before a unit that has stopped follows it again.</summary>
    private const float ResumeDistance = 1f;

    private StuckDetector stuckDetector;

    /// <summary>Position that the charmer had when the charmed unit stopped following it. Null while the unit follows.</summary>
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
        var isBeside = Vector3.Distance(Unit.Position, charmer.Position)
            < Unit.m_collisionRadius + charmer.m_collisionRadius + GapToCharmer;
        var stops = isBeside || Steering.GetIsOpenAIFind() && stuckDetector.IsStuck(Unit, StuckTimeout);
        charmerPositionWhenStopped = stops ? charmer.Position : null;
        return stops;
    }
}
