using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lets a monster of the map stroll about the place where it was put: it waits, walks a little, and waits again.</summary>
public sealed class SlgMonsterMove : Component
{
    /// <summary>Half the side of the square that it keeps to.</summary>
    private const float Range = 0.5f;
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
        // Very far out all places are one.
        for (var tries = 0; tries < MaxAttempts && Vector3.Distance(target, here) < MinWalkDistance; tries++)
            target = centre + new Vector3(RandomSource.Cosmetic.Range(-Range, Range), 0f, RandomSource.Cosmetic.Range(-Range, Range));
        Walk.Begin(target, Speed, looksAhead: true);
        Owner.Get<Animator>()?.SetInt(Posture, Walking);
    }
}
