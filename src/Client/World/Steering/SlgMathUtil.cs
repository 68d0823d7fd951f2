using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Between the screen and the ground of the map and the city, which counts as level at height 0.</summary>
public static class SlgMathUtil
{
    /// <summary>The ground as a plane: its normal and its offset.</summary>
    public static Vector4 Ground => new(0f, 1f, 0f, 0f);

    public static Vector3 ProbeGround(Ray ray, Vector4 plane)
    {
        var normal = plane.AsVector3();
        return ray.At((plane.W - Vector3.Dot(ray.Origin, normal)) / Vector3.Dot(ray.Direction, normal));
    }

    /// <summary>Where a point of the world is seen, in the measure of <paramref name="target"/>, or else of the whole interface.</summary>
    public static Vector2 World2UiObjPoint(Camera camera, Vector3 point, UiObject? target) =>
        (target ?? Game.Current.Ui).FromScreen(new ScreenProjection(camera).ToScreen(point).AsVector2());

    public static Vector3 GroundUnder(this Camera camera, Vector2 pixel) => ProbeGround(camera.RayThrough(pixel), Ground);

    /// <summary>The ground in the middle of the picture.</summary>
    public static Vector3 CenterOnGround(this Camera camera) => camera.GroundUnder(CenterPixel(camera));

    /// <summary>How much ground one pixel in the middle of the picture covers, across and upwards.</summary>
    public static Vector2 GroundPerPixel(this Camera camera)
    {
        var (pixel, centre) = (CenterPixel(camera), camera.CenterOnGround());
        return new Vector2(
            Vector3.Distance(camera.GroundUnder(pixel + Vector2.UnitX), centre),
            Vector3.Distance(camera.GroundUnder(pixel + Vector2.UnitY), centre));
    }

    /// <summary>Where the camera would stand, at its height, with <paramref name="point"/> in the middle of the picture.</summary>
    public static Vector3 PositionToCenter(this Camera camera, Vector3 point) =>
        camera.Owner.Position + ((point - camera.CenterOnGround()) with { Y = 0f });

    private static Vector2 CenterPixel(Camera camera) => new(camera.PixelArea.Width / 2, camera.PixelArea.Height / 2);
}
