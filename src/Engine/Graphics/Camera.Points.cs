using System.Numerics;

namespace Engine;

public sealed partial class Camera
{
    /// <summary>Where a point of the world is seen, in screen pixels from the lower left; null when it lies behind the camera.</summary>
    public Vector2? ToScreen(Vector3 point) => new ScreenView(this).ToScreen(point) is { Z: > 0f } seen ? new Vector2(seen.X, seen.Y) : null;
}

/// <summary>How a camera sees the world at one moment, for finding many points on the screen.</summary>
public readonly struct ScreenView
{
    private readonly Matrix4x4 toClip;
    private readonly Vector2 corner;
    private readonly Vector2 half;

    public ScreenView(Camera camera)
    {
        var size = new Vector2(camera.Viewport.Width * Screen.Width, camera.Viewport.Height * Screen.Height);
        corner = new Vector2(camera.Viewport.X * Screen.Width, camera.Viewport.Y * Screen.Height);
        half = size / 2f;
        toClip = camera.View * camera.Projection(size.X / size.Y);
    }

    /// <summary>Screen pixels from the lower left, and as Z a distance that is 0 or less behind the camera.</summary>
    public Vector3 ToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(new Vector4(point, 1f), toClip);
        var place = corner + half + new Vector2(seen.X, seen.Y) / seen.W * half;
        return new Vector3(place, seen.W);
    }
}
