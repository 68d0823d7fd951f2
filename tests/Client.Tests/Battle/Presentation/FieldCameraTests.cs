using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class FieldCameraTests : HeadlessGame
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1200, 1200)]
    [InlineData(720, 1280)]
    public void A_window_of_any_shape_shows_both_armies_whole(int width, int height)
    {
        var (usualWidth, usualHeight) = (Screen.Width, Screen.Height);
        (Screen.Width, Screen.Height) = (width, height);
        var eye = new SceneObject("camera");
        var camera = (Camera)eye.Add(new Camera { FieldOfView = 36f, FullAspect = 16f / 9f });
        eye.Add<FieldCamera>().JumpTo(new Vector3(0f, 0f, -4f), 88f);
        Frames(2);
        var corners = new[] { -38f, 38f }.Select(x => camera.ToScreen(new Vector3(x, 0f, -18f))!.Value.X).ToArray();
        (Screen.Width, Screen.Height) = (usualWidth, usualHeight);
        Assert.All(corners, x => Assert.InRange(x, 0f, width));
    }
}
