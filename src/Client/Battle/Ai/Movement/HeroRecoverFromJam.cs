using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Gets a soldier on who walks and comes nowhere. First he puts his shoulder to the friends in his way. If that does not help he
/// stands for a moment, in which the others can walk around him. Whoever still does not get away lets nobody push him back any more.
/// Fails while he walks, runs while he stands, and succeeds when he may try again.
/// </summary>
public sealed class HeroRecoverFromJam : TaskWithSetup
{
    /// <summary>Hemmed in he may run at full speed, and yet be back after so many seconds: he goes in circles.</summary>
    private const float CircleCheckSeconds = 1.3f;

    /// <summary>Whoever gets anywhere is by then this share of his way from where he was.</summary>
    private const float MinCircleProgress = 0.6f;

    /// <summary>Who tries for so many seconds and does not get so far away stands his ground.</summary>
    private const float MaxAttemptSeconds = 1.2f, MinAttemptDistance = 2.5f;

    /// <summary>A slow soldier does not get that far even on open ground: this share of his way is enough.</summary>
    private const float MinAttemptProgress = 0.8f;

    /// <summary>After so many seconds on the spot he pushes, and after twice as many he stops.</summary>
    public float StuckTimeout = 0.3f;

    /// <summary>He stands between this and twice as many seconds, so that neighbours do not set out together.</summary>
    public float Pause = 0.2f;

    private StuckDetector untilPush, untilStop, inCircles;
    private float waitLeft;

    /// <summary>Where he has been trying for so many seconds, his pauses among them. It outlives his walks.</summary>
    private (Vector3 Place, float Seconds) attempt;

    protected override void Setup() => waitLeft = 0f;

    protected override BehaviourStatus Act()
    {
        if (waitLeft <= 0f && !Steering.GetIsOpenAIFind())
        {
            inCircles.Begin(Unit);
            return BehaviourStatus.Failure;
        }
        var away = MathF.Min(MinAttemptDistance, MinAttemptProgress * Unit.Attributes.GetSpeed_Update() * MaxAttemptSeconds);
        attempt = Vector3.Distance(Unit.Position, attempt.Place) > away
            ? (Unit.Position, 0f)
            : (attempt.Place, attempt.Seconds + Time.Delta);
        if (waitLeft > 0f)
            return Wait();
        Steering.Walk.CannotBePushed = attempt.Seconds > MaxAttemptSeconds;
        Steering.Walk.IsPushingThrough |= Steering.Walk.CannotBePushed;
        if (untilStop.IsStuck(Unit, 2f * StuckTimeout))
        {
            Steering.Stop();
            waitLeft = Util.Random(Pause, 2f * Pause);
            return BehaviourStatus.Running;
        }
        if (untilPush.IsStuck(Unit, StuckTimeout) | inCircles.IsStuck(Unit, CircleCheckSeconds, MinCircleProgress))
            Steering.Walk.IsPushingThrough = true;
        return BehaviourStatus.Failure;
    }

    private void ResetProgress()
    {
        untilPush.Begin(Unit);
        untilStop.Begin(Unit);
        inCircles.Begin(Unit);
    }

    private BehaviourStatus Wait()
    {
        if ((waitLeft -= Time.Delta) > 0f)
            return BehaviourStatus.Running;
        ResetProgress();
        Steering.Walk.IsPushingThrough = true;
        return BehaviourStatus.Success;
    }
}
