using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Frees a walking unit that is stuck in a crowd. It first pushes friends aside. If that fails, it pauses to let others walk around it. If
/// it still gets nowhere, others can no longer push it back. Fails while the unit walks, runs during the pause, and succeeds after it.
/// </summary>
public sealed class HeroRecoverFromJam : SoldierTaskWithSetup
{
    /// <summary>
    /// Interval of the check for walking in circles: a hemmed-in unit may run at full speed and still return to the same place.
    /// </summary>
    private const float CircleCheckSeconds = 1.3f;

    /// <summary>
    /// A unit walks in circles if it ends up closer to its start than this fraction of the distance that it has run in
    /// <see cref="CircleCheckSeconds"/>.
    /// </summary>
    private const float MinCircleProgress = 0.6f;

    /// <summary>
    /// Time in which a jammed unit must get away by <c>MinAttemptDistance</c>. If it fails, other units can no longer push it aside.
    /// </summary>
    private const float MaxAttemptSeconds = 1.2f;

    /// <summary>Distance that a jammed unit must get away.</summary>
    private const float MinAttemptDistance = 2.5f;

    /// <summary>
    /// Distance that a slow unit must get away, as a fraction of what it covers on open ground. Replaces <see cref="MinAttemptDistance"/>.
    /// </summary>
    private const float MinAttemptProgress = 0.8f;

    /// <summary>Seconds without progress after which the unit pushes other units aside. After twice that time it pauses.</summary>
    public float StuckTimeout = 0.3f;

    /// <summary>
    /// Minimum pause in seconds. The maximum is twice as long; the random length keeps neighbours from starting together.
    /// </summary>
    public float Pause = 0.2f;

    private StuckDetector pushDetector, pauseDetector, circleDetector;
    private float remainingPause;

    /// <summary>
    /// Where and how long the unit has been trying to get away from a jam, pauses included. Kept when the unit stops walking.
    /// </summary>
    private (Vector3 Start, float Seconds) attempt;

    protected override void Setup() => remainingPause = 0f;

    protected override BehaviourStatus Act()
    {
        if (remainingPause <= 0f && !Steering.GetIsOpenAIFind())
        {
            circleDetector.Begin(Unit);
            return BehaviourStatus.Failure;
        }
        var away = MathF.Min(MinAttemptDistance, MinAttemptProgress * Unit.Attributes.GetSpeed_Update() * MaxAttemptSeconds);
        attempt = Vector3.Distance(Unit.Position, attempt.Start) > away
            ? (Unit.Position, 0f)
            : (attempt.Start, attempt.Seconds + Time.Delta);
        if (remainingPause > 0f)
            return Wait();
        Steering.Walk.CannotBePushed = attempt.Seconds > MaxAttemptSeconds;
        Steering.Walk.IsPushingThrough |= Steering.Walk.CannotBePushed;
        if (pauseDetector.IsStuck(Unit, 2f * StuckTimeout))
        {
            Steering.Stop();
            remainingPause = Util.Random(Pause, 2f * Pause);
            return BehaviourStatus.Running;
        }
        if (pushDetector.IsStuck(Unit, StuckTimeout) | circleDetector.IsStuck(Unit, CircleCheckSeconds, MinCircleProgress))
            Steering.Walk.IsPushingThrough = true;
        return BehaviourStatus.Failure;
    }

    private void ResetProgress()
    {
        pushDetector.Begin(Unit);
        pauseDetector.Begin(Unit);
        circleDetector.Begin(Unit);
    }

    private BehaviourStatus Wait()
    {
        if ((remainingPause -= Time.Delta) > 0f)
            return BehaviourStatus.Running;
        ResetProgress();
        Steering.Walk.IsPushingThrough = true;
        return BehaviourStatus.Success;
    }
}
