/*
 * Folds any number of weighted planes into ten sums, so adding quadrics and measuring a point take
 * the same time however many planes went in.
 */
using System.Numerics;

namespace Desktop;

/// <summary>Quadric error metric: the weighted sum of a point's squared distances from a set of planes.</summary>
internal readonly struct Quadric
{
    /// <summary>
    /// The distinct entries of a symmetric 4×4 matrix; the six mixed ones count twice in At.
    /// </summary>
    private readonly float xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

    /// <summary>
    /// The normal must have length 1, or the distances are scaled by its length.
    /// </summary>
    public Quadric(Vector3 normal, Vector3 point, float weight)
    {
        var w = -Vector3.Dot(normal, point);
        var x = normal.X;
        var y = normal.Y;
        var z = normal.Z;
        xx = weight * x * x;
        xy = weight * x * y;
        xz = weight * x * z;
        xw = weight * x * w;
        yy = weight * y * y;
        yz = weight * y * z;
        yw = weight * y * w;
        zz = weight * z * z;
        zw = weight * z * w;
        ww = weight * w * w;
    }

    private Quadric(in Quadric a, in Quadric b)
    {
        xx = a.xx + b.xx;
        xy = a.xy + b.xy;
        xz = a.xz + b.xz;
        xw = a.xw + b.xw;
        yy = a.yy + b.yy;
        yz = a.yz + b.yz;
        yw = a.yw + b.yw;
        zz = a.zz + b.zz;
        zw = a.zw + b.zw;
        ww = a.ww + b.ww;
    }

    public static Quadric operator +(in Quadric a, in Quadric b) => new(a, b);

    /// <summary>
    /// Normal (0, 1, 0) through (0, 2, 0) with weight 3 gives yy = 3, yw = -6 and ww = 12, so
    /// height 5 yields 5 · (15 - 12) + 12 = 27, which is 3 · 3².
    /// </summary>
    public float At(Vector3 p) =>
        p.X * (xx * p.X + 2f * (xy * p.Y + xz * p.Z + xw)) + p.Y * (yy * p.Y + 2f * (yz * p.Z + yw)) + p.Z * (zz * p.Z + 2f * zw) + ww;
}
