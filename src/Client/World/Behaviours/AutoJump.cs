using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Bobs along the world's z axis, which is up and down on the map. Starts at a random offset, so that neighbours are out of step.
/// </summary>
public sealed class AutoJump : Component
{
    /// <summary>The object turns back when it is closer than this to an end of the path on which it bobs.</summary>
    private const float ArrivalDistance = 0.1f;

    private Vector3 originPos, targetPos, cameraVelocity;

    /// <summary>The first frame sets the defaults; both can be changed after it.</summary>
    public float JumpHeight, smoothTime;

    private Vector3 UpPos => originPos + Vector3.UnitZ * JumpHeight;

    protected override void OnFirstFrame()
    {
        originPos = Owner.Position;
        JumpHeight = 0.4f;
        smoothTime = 1.5f;
        targetPos = UpPos;
        Owner.Position += Vector3.UnitZ * RandomSource.Cosmetic.Range(0f, JumpHeight);
    }

    protected override void OnFrame()
    {
        if (Vector3.Distance(Owner.Position, UpPos) <= ArrivalDistance)
            targetPos = originPos;
        else if (Vector3.Distance(Owner.Position, originPos) <= ArrivalDistance)
            targetPos = UpPos;
        Owner.Position = SmoothMotionMath.SmoothDamp(Owner.Position, targetPos, ref cameraVelocity, smoothTime);
    }
}
