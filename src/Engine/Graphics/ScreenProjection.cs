using System.Numerics;

namespace Engine;

/// <summary>The projection of a camera at one moment, for converting many points.</summary>
public readonly struct ScreenProjection
{
    private readonly Matrix4x4 toClip;
    private readonly Vector2 center;
    private readonly Vector2 halfSize;

    public ScreenProjection(Camera camera)
    {
        var (x, y, width, height) = camera.PixelArea;
        halfSize = new Vector2(width, height) / 2f;
        center = new Vector2(x, y) + halfSize;
        toClip = camera.View * camera.Projection((float)width / height);
    }

    /// <summary>
    /// Converts a world position to screen pixels from the lower left. Z is the distance in
    /// front of the camera, 0 or less behind it; for an orthographic camera it is always 1.
    /// </summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(new Vector4(point, 1f), toClip);
        return new Vector3(center + new Vector2(seen.X, seen.Y) / seen.W * halfSize, seen.W);
    }

    public Ray RayThrough(Vector2 point)
    {
        Matrix4x4.Invert(toClip, out var toWorld);
        var clipPoint = (point - center) / halfSize;
        var near = At(0f);
        return new Ray(near, (At(1f) - near).Normalized());

        Vector3 At(float depth)
        {
            var found = Vector4.Transform(new Vector4(clipPoint, depth, 1f), toWorld);
            return found.AsVector3() / found.W;
        }
    }
}
