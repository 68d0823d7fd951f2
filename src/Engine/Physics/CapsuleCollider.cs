using System.Numerics;

namespace Engine;

/// <summary>
/// An upright cylinder with hemispherical ends, which <see cref="Height"/> includes. For <see cref="Physics.CastOnGround"/> it counts as a
/// circle on the ground.
/// </summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Centre { get; set; }

    public float Radius { get; set; } = 0.5f;

    public float Height { get; set; } = 2f;

    /// <summary>Radius of the capsule in world units, with the scale of its object applied.</summary>
    public float WorldRadius => Radius * MathF.Max(MathF.Abs(Owner.Scale.X), MathF.Abs(Owner.Scale.Z));

    internal Vector2 GroundPosition => Owner.ToWorld(Centre).ToGround();

    /// <summary>
    /// Where <see cref="CapsulesByLayer"/> stores the capsule's circle: the layer, and the index within it. Only valid while the collider
    /// is enabled.
    /// </summary>
    internal (int Layer, int Index) LayerEntry { get; set; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Game.Current.Physics.Capsules.Add(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Game.Current.Physics.Capsules.Remove(this);
    }

    internal void UpdateLayer()
    {
        Game.Current.Physics.Capsules.Remove(this);
        Game.Current.Physics.Capsules.Add(this);
    }

    internal override bool Raycast(Ray ray, out float distance)
    {
        var radius = WorldRadius;
        var half = MathF.Max(0f, Height * MathF.Abs(Owner.Scale.Y) / 2f - radius);
        var local = ToObject(ray);
        var (from, along) = (local.Origin - Centre * Owner.Scale, local.Direction);

        distance = float.PositiveInfinity;
        if ((from - OnAxis(from.Y)).LengthSquared() <= radius * radius)
            return false;
        IntersectEnd(half, ref distance);
        IntersectEnd(-half, ref distance);
        IntersectSide(ref distance);
        return distance < float.PositiveInfinity;

        Vector3 OnAxis(float y) => new(0f, Math.Clamp(y, -half, half), 0f);

        void IntersectEnd(float y, ref float nearest)
        {
            var start = from - OnAxis(y);
            if (Ray.EntersSphere(1f, Vector3.Dot(start, along), start.LengthSquared() - radius * radius, out var t))
                nearest = MathF.Min(nearest, t);
        }

        void IntersectSide(ref float nearest)
        {
            var (flatFrom, flatAlong) = (new Vector2(from.X, from.Z), new Vector2(along.X, along.Z));
            var outside = flatFrom.LengthSquared() - radius * radius;
            if (Ray.EntersSphere(flatAlong.LengthSquared(), Vector2.Dot(flatFrom, flatAlong), outside, out var t)
                && MathF.Abs(from.Y + along.Y * t) <= half)
                nearest = MathF.Min(nearest, t);
        }
    }
}
