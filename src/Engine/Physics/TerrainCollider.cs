using System.Numerics;

namespace Engine;

/// <summary>
/// The surface of a terrain whose lower left corner is at the object's position. Ignores the object's rotation and scale.
/// </summary>
public sealed class TerrainCollider : Collider
{
    public TerrainData? Data { get; set; }

    internal override bool Raycast(Ray ray, out float distance)
    {
        distance = 0f;
        var local = ray with { Origin = ray.Origin - Owner.Position };
        // Extend the box slightly, as the terrain may be flat.
        if (Data is null || !local.CrossesBox(-Vector3.UnitY, Data.Size + Vector3.UnitY, out var near, out var far))
            return false;
        near = MathF.Max(near, 0f);
        var stride = Data.Size.X / (Data.GridWidth - 1) / 2f;
        var wasAbove = IsAbove(near);
        for (var t = near; t < far; t += stride)
        {
            var next = MathF.Min(t + stride, far);
            var isAbove = IsAbove(next);
            if (wasAbove && !isAbove)
            {
                distance = FindSurface(t, next);
                return true;
            }
            wasAbove = isAbove;
        }
        return false;

        bool IsAbove(float t)
        {
            var point = local.At(t);
            return point.Y > Data.HeightAt(point.X, point.Z);
        }

        float FindSurface(float above, float below)
        {
            for (var i = 0; i < 12; i++)
            {
                var middle = (above + below) / 2f;
                (above, below) = IsAbove(middle) ? (middle, below) : (above, middle);
            }
            return below;
        }
    }
}
