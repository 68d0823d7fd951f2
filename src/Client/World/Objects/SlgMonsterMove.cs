using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lets a map monster wander around its initial position: it waits, walks a short distance, and waits again.</summary>
public sealed class SlgMonsterMove : Component
{
    /// <summary>Half the side length of the square in which the monster wanders.</summary>
    private const float MaxOffset = 0.5f;
    private const float MinWalkDistance = 0.5f;
    private const float Speed = 0.2f;
    private const float MinRestSeconds = 1f, MaxRestSeconds = 3f;

    private const int MaxAttempts = 20;

    private const string Posture = "state";
    private const int Standing = 0, Walking = 2;

    private Vector3? centerPos;

    private TimedLinearMove Walk => field ??= new TimedLinearMove(Owner);

    protected override void OnCreate() => Rest();

    protected override void OnFrame()
    {
        if (!Walk.IsMoving || !Walk.Advance())
            return;
        Owner.Get<Animator>()?.SetInt(Posture, Standing);
        Rest();
    }

    private void Rest() => Schedule(StartWalking, RandomSource.Cosmetic.Range(MinRestSeconds, MaxRestSeconds));

    private void StartWalking()
    {
        var (centre, here) = (centerPos ??= Owner.LocalPosition, Owner.LocalPosition);
        var target = here;
        // The number of attempts is limited: far from the origin, floats are too coarse for such short distances.
        for (var tries = 0; tries < MaxAttempts && Vector3.Distance(target, here) < MinWalkDistance; tries++)
            target = centre + new Vector3(
                RandomSource.Cosmetic.Range(-MaxOffset, MaxOffset), 0f, RandomSource.Cosmetic.Range(-MaxOffset, MaxOffset));
        Walk.Begin(target, Speed, looksAhead: true);
        Owner.Get<Animator>()?.SetInt(Posture, Walking);
    }
}
