using System.Numerics;
using Engine;
using Xunit;

public sealed class SmoothMotionTests : IDisposable
{
    private readonly Game game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Rotation_smoothing_is_visual_only_and_skips_teleports()
    {
        var (body, seen) = (new SceneObject("Body"), 0f);
        body.Add<VisualRotationSmoothing>().TimeConstant = 0.1f;
        game.Drawing += () => seen = body.EulerAngles.Y;
        game.Frame(0.1);

        var turned = body.Rotation = RotationMath.FromEuler(new Vector3(0f, 30f, 0f));
        game.Frame(0.1);
        Assert.Equal(19f, seen, 0.2f);
        Assert.Equal(turned, body.Rotation);

        body.Position = new Vector3(10f, 0f, 0f);
        game.Frame(0.01);
        Assert.Equal(30f, seen, 0.01f);
    }

    [Theory]
    [InlineData(0.01), InlineData(0.1)]
    public void Smooth_damping_converges_independently_of_the_frame_rate(double frame)
    {
        var (position, velocity) = (Vector3.Zero, Vector3.Zero);
        for (var time = 0.0; time < 0.999; time += frame)
        {
            game.Frame(frame);
            position = SmoothMotionMath.SmoothDamp(position, Vector3.UnitX, ref velocity, 1f);
        }
        Assert.Equal(1f - 3f * MathF.Exp(-2f), position.X, 3);
        game.Frame(0.1);
        for (var i = 0; i < 100; i++)
            position = SmoothMotionMath.SmoothDamp(position, Vector3.UnitX, ref velocity, 1f);
        Assert.Equal(1f, position.X, 3);
    }

    [Theory]
    [InlineData(0f, 0f), InlineData(1.5f, 1.5f), InlineData(2.5f, 1.5f), InlineData(4.5f, 0.5f)]
    public void PingPong_reverses_at_both_ends(float time, float value) => Assert.Equal(value, SmoothMotionMath.PingPong(time, 2f));

    [Theory]
    [InlineData(0f, false, 1f), InlineData(2f, false, 2f), InlineData(3f, false, 3f), InlineData(9f, false, 0f), InlineData(6f, true, 2f)]
    public void Curves_interpolate_between_keys(float time, bool loops, float value)
    {
        var curve = new AnimationCurve { Keys = [new(1f, 1f), new(3f, 3f), new(4f, 0f)], Loops = loops };
        Assert.Equal(value, curve.At(time));
    }
}
