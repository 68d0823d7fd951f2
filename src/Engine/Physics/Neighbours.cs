using System.Numerics;

namespace Engine;

/// <summary>
/// The capsules around a soldier, gathered once for a whole fan of flat rays. One instance can serve everybody in turn.
/// </summary>
public sealed class Neighbours
{
    private readonly Circles circles = new();

    public int Count => circles.Count;

    /// <summary>Takes the capsules that are on these layers now and reach nearer to a point than <paramref name="range"/>.</summary>
    public void Gather(Vector3 centre, float range, int layerMask)
    {
        circles.Clear();
        foreach (var layer in Game.Current.Physics.Capsules.On(layerMask))
            layer.Gather(centre.OnGround(), range, circles);
    }

    /// <summary>As <see cref="Physics.CastOnGround"/>, for a line that stays within the range.</summary>
    public bool Cast(Vector3 from, Vector3 to, out RayHit hit)
    {
        var line = new GroundLine(from, to);
        line.Meet(circles);
        return line.TryHit(out hit);
    }
}
