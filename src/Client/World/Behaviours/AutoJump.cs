using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Bobs to and fro along the world's z, which is up and down on the map. Neighbours are out of step.</summary>
public sealed class AutoJump : Component
{
    /// <summary>So near an end it turns back.</summary>
    private const float ArrivalDistance = 0.1f;

    private Vector3 originPos, targetPos, cameraVelocity;

    /// <summary>Both can be changed from the first frame on.</summary>
    public float JumpHeight, smoothTime;

    private Vector3 UpPos => originPos + Vector3.UnitZ * JumpHeight;

    protected override void OnFirstFrame()
    {
        (originPos, JumpHeight, smoothTime) = (Owner.Position, 0.4f, 1.5f);
        targetPos = UpPos;
        Owner.Position += Vector3.UnitZ * RandomSource.Cosmetic.Range(0f, JumpHeight);
    }

    protected override void OnFrame()
    {
        if (Vector3.Distance(Owner.Position, UpPos) <= ArrivalDistance)
            targetPos = originPos;
        else if (Vector3.Distance(Owner.Position, originPos) <= ArrivalDistance)
            targetPos = UpPos;
        Owner.Position = SmoothMotion.SmoothDamp(Owner.Position, targetPos, ref cameraVelocity, smoothTime);
    }
}
