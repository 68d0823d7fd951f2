using System.Numerics;

namespace Desktop;

/// <summary>Quadric error metric: the weighted sum of a point's squared distances from a set of planes.</summary>
internal readonly struct Quadric
{
    private readonly float xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

    public Quadric(Vector3 normal, Vector3 point, float weight)
    {
        var w = -Vector3.Dot(normal, point);
        var (x, y, z) = (normal.X, normal.Y, normal.Z);
        (xx, xy, xz, xw) = (weight * x * x, weight * x * y, weight * x * z, weight * x * w);
        (yy, yz, yw) = (weight * y * y, weight * y * z, weight * y * w);
        (zz, zw, ww) = (weight * z * z, weight * z * w, weight * w * w);
    }

    private Quadric(in Quadric a, in Quadric b)
    {
        (xx, xy, xz, xw) = (a.xx + b.xx, a.xy + b.xy, a.xz + b.xz, a.xw + b.xw);
        (yy, yz, yw) = (a.yy + b.yy, a.yz + b.yz, a.yw + b.yw);
        (zz, zw, ww) = (a.zz + b.zz, a.zw + b.zw, a.ww + b.ww);
    }

    public static Quadric operator +(in Quadric a, in Quadric b) => new(a, b);

    public float At(Vector3 p) =>
        p.X * (xx * p.X + 2f * (xy * p.Y + xz * p.Z + xw)) + p.Y * (yy * p.Y + 2f * (yz * p.Z + yw)) + p.Z * (zz * p.Z + 2f * zw) + ww;
}
