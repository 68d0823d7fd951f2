using System.Numerics;

namespace Engine;

public sealed partial class Camera
{
    /// <summary>Where a point of the world is seen, in screen pixels from the lower left; null when it lies behind the camera.</summary>
    public Vector2? ToScreen(Vector3 point)
    {
        var (left, bottom, width, height) = (Viewport.X * Screen.Width, Viewport.Y * Screen.Height, Viewport.Width * Screen.Width, Viewport.Height * Screen.Height);
        var seen = Vector4.Transform(new Vector4(point, 1f), View * Projection(width / height));
        if (seen.W <= 0f)
            return null;
        return new Vector2(left + (seen.X / seen.W + 1f) / 2f * width, bottom + (seen.Y / seen.W + 1f) / 2f * height);
    }
}
