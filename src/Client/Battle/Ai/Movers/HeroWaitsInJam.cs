using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Stops a soldier who is running and gets nowhere. While he stands he is an obstacle that the others walk around, and that
/// loosens the jam. Fails while he makes headway, runs while he waits, and succeeds when he may try again.
/// </summary>
public sealed class HeroWaitsInJam : SoldierTask
{
    /// <summary>Seconds over which his headway is measured.</summary>
    public float Patience = 0.4f;

    /// <summary>The share of his speed below which he counts as stuck.</summary>
    public float LeastHeadway = 0.35f;

    /// <summary>He waits between this and twice as many seconds, so that neighbours do not set out together.</summary>
    public float Pause = 0.6f;

    private Vector3 measuredFrom;
    private float measuredFor;
    private float waitLeft;

    protected override void Begin() => waitLeft = 0f;

    protected override TreeStatus Act()
    {
        if (waitLeft > 0f)
            return (waitLeft -= Time.Delta) > 0f ? TreeStatus.Running : TreeStatus.Success;
        if (!IsStuck())
            return TreeStatus.Failure;
        Steering.Stop();
        waitLeft = Util.Random(Pause, 2f * Pause);
        return TreeStatus.Running;
    }

    private bool IsStuck()
    {
        var isWalking = Steering.GetIsCurMoveType(MoveType.Normal_Move);
        if (isWalking && (measuredFor += Time.Delta) < Patience)
            return false;
        var expected = LeastHeadway * Attributes.GetSpeed_Update() * measuredFor;
        var isStuck = isWalking && Vector3.Distance(Owner.Position, measuredFrom) < expected;
        (measuredFrom, measuredFor) = (Owner.Position, 0f);
        return isStuck;
    }
}
