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
    /// Interval in seconds at which a walking unit is checked for walking in circles: in a crowd, it may run at full speed and still return
    /// to the same place.
    /// </summary>
    private const float CircleCheckSeconds = 1.3f;

    /// <summary>
    /// A unit walks in circles if its distance from the start of the check is less than this fraction of the distance
    /// that it can run in <see cref="CircleCheckSeconds"/>.
    /// </summary>
    private const float MinCircleProgress = 0.6f;

    /// <summary>
    /// Seconds in which a jammed unit must get away from its place.
    /// If it fails, it pushes other units aside, and they can no longer push it.
    /// </summary>
    private const float MaxAttemptSeconds = 1.2f;

    /// <summary>Distance that a jammed unit must move within <see cref="MaxAttemptSeconds"/> to be free again.</summary>
    private const float MinAttemptDistance = 2.5f;

    /// <summary>
    /// A slow unit need not move by <see cref="MinAttemptDistance"/> to be free again, but only by this fraction of the distance that it
    /// covers at full speed in the same time.
    /// </summary>
    private const float MinAttemptProgress = 0.8f;

    /// <summary>
    /// Seconds without progress after which the unit starts to push other units aside. After twice this time, it pauses instead.
    /// </summary>
    public float StuckTimeout = 0.3f;

    /// <summary>
    /// Minimum pause in seconds. The maximum is twice as long; the random length keeps neighbours from starting together.
    /// </summary>
    public float Pause = 0.2f;

    private StuckDetector pushDetector, pauseDetector, circleDetector;
    private float remainingPause;

    /// <summary>
    /// Start position and duration so far of the unit's attempt to get out of a jam,
    /// including its pauses. Kept when the unit stops walking.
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
        Steering.CurrentMove.CannotBePushed = attempt.Seconds > MaxAttemptSeconds;
        Steering.CurrentMove.IsPushingThrough |= Steering.CurrentMove.CannotBePushed;
        if (pauseDetector.IsStuck(Unit, 2f * StuckTimeout))
        {
            Steering.Stop();
            remainingPause = Util.Random(Pause, 2f * Pause);
            return BehaviourStatus.Running;
        }
        if (pushDetector.IsStuck(Unit, StuckTimeout) | circleDetector.IsStuck(Unit, CircleCheckSeconds, MinCircleProgress))
            Steering.CurrentMove.IsPushingThrough = true;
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
        Steering.CurrentMove.IsPushingThrough = true;
        return BehaviourStatus.Success;
    }
}
