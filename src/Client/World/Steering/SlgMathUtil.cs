using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Conversions between the screen and the ground of the map and the city, which is the plane at height 0.</summary>
public static class SlgMathUtil
{
    /// <summary>The ground as a plane: its normal and its offset.</summary>
    public static Vector4 Ground => new(0f, 1f, 0f, 0f);

    public static Vector3 ProbeGround(Ray ray, Vector4 plane)
    {
        var normal = plane.AsVector3();
        return ray.At((plane.W - Vector3.Dot(ray.Origin, normal)) / Vector3.Dot(ray.Direction, normal));
    }

    /// <summary>
    /// Converts a point in the world to the coordinate space of <paramref name="target"/>, or else of the interface root.
    /// </summary>
    public static Vector2 World2UiObjPoint(Camera camera, Vector3 point, UiObject? target) =>
        (target ?? Game.Current.Ui).FromScreen(new ScreenProjection(camera).ToScreen(point).AsVector2());

    public static Vector3 GroundUnder(this Camera camera, Vector2 pixel) => ProbeGround(camera.RayThrough(pixel), Ground);

    /// <summary>Returns the point on the ground at the centre of the camera's view.</summary>
    public static Vector3 CenterOnGround(this Camera camera) => camera.GroundUnder(CenterPixel(camera));

    /// <summary>Returns the size of the ground that one pixel at the centre of the view covers, horizontally and vertically.</summary>
    public static Vector2 GroundPerPixel(this Camera camera)
    {
        var (pixel, centre) = (CenterPixel(camera), camera.CenterOnGround());
        return new Vector2(
            Vector3.Distance(camera.GroundUnder(pixel + Vector2.UnitX), centre),
            Vector3.Distance(camera.GroundUnder(pixel + Vector2.UnitY), centre));
    }

    /// <summary>
    /// Returns the position, at the camera's current height, from which the camera shows the given point at the centre of its view.
    /// </summary>
    public static Vector3 PositionToCenter(this Camera camera, Vector3 point) =>
        camera.Owner.Position + ((point - camera.CenterOnGround()) with { Y = 0f });

    private static Vector2 CenterPixel(Camera camera) => new(camera.PixelArea.Width / 2, camera.PixelArea.Height / 2);
}
