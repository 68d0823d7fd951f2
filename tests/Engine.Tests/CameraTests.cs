/*
 * Projects a world point to the screen and back into a ray, with perspective and orthographic
 * cameras on half a viewport, and checks that the ray passes through the point.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class CameraTests
{
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Screen_rays_hit_what_is_visible_at_that_point(bool isOrthographic)
    {
        using var game = new Game();
        var camera =
            new SceneObject("camera") { Position = new Vector3(3f, 20f, -10f), EulerAngles = new Vector3(50f, 30f, 0f) }.Add<Camera>();
        (camera.IsOrthographic, camera.Viewport) = (isOrthographic, (0.5f, 0f, 0.5f, 1f));
        var seen = new Vector3(9f, 1f, 2f);
        var ray = camera.RayThrough(camera.ToScreen(seen)!.Value);
        // With a direction of length one, this is the distance of the point from the ray's line.
        Assert.InRange(Vector3.Cross(ray.Direction, seen - ray.Origin).Length(), 0f, 0.01f);
        Assert.True(Vector3.Dot(ray.Direction, seen - ray.Origin) > 0f);
        // This point lies behind the camera.
        Assert.Null(camera.ToScreen(new Vector3(3f, 20f, -30f)));
        Assert.Equal(12f, new ScreenProjection(camera).ToScreen(camera.Owner.Position + camera.Owner.Forward * 12f).Z, 0.001f);
    }
}
