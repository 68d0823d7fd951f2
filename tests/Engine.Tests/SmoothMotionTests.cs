/*
 * Checks motion that is only shown, such as smoothed rotation and crowd spacing, and the
 * mathematics of damping and curves. The visual tests read positions and rotations inside
 * game.Drawing, where the shown values apply, and compare them with the true ones read after the
 * frame. AddCamera and AddFigure build the scene, and Walker moves a figure in fixed steps while
 * its Speed is above zero.
 */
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
        // The first frame gives the smoothing a rotation to start from.
        game.Frame(0.1);

        var turned = body.Rotation = RotationMath.FromEuler(new Vector3(0f, 30f, 0f));
        game.Frame(0.1);
        // After one time constant, 1 - 1/e of the turn is shown: 30 * 0.632 is about 19.
        Assert.Equal(19f, seen, 0.2f);
        Assert.Equal(turned, body.Rotation);

        body.Position = new Vector3(10f, 0f, 0f);
        game.Frame(0.01);
        // Smoothing would have shown only about 20 degrees after this short frame; the jump in
        // position makes it show the full 30 at once.
        Assert.Equal(30f, seen, 0.01f);
    }

    /// <summary>Two figures behind each other, as the camera sees them.</summary>
    [Fact]
    public void Crowd_spacing_is_visual_only_and_changes_only_while_a_figure_walks()
    {
        AddCamera();
        var (front, back) = (AddFigure(new Vector3(-0.1f, 0f, 0f)), AddFigure(new Vector3(0.1f, 0f, 0.8f)));
        var shown = (Front: Vector3.Zero, Back: Vector3.Zero);
        game.Drawing += () => shown = (front.Owner.Position, back.Owner.Position);
        game.RunSteps(10);
        Assert.Equal((front.Owner.Position, back.Owner.Position), shown);

        (front.Speed, back.Speed) = (3f, 3f);
        game.RunSteps(50);
        Assert.InRange(shown.Front.X, -0.9f, -0.3f);
        Assert.InRange(shown.Back.X, 0.3f, 0.9f);
        // The figures are shown apart, but their true positions have moved only along z.
        Assert.Equal((-0.1f, 0.1f), (front.Owner.Position.X, back.Owner.Position.X));

        // A figure that stands keeps its offset, even if its neighbour leaves.
        front.Speed = 0f;
        // Two steps let the figure come to rest before its shown position is taken as the
        // reference.
        game.RunSteps(2);
        var stopped = shown.Front;
        game.RunSteps(50);
        Assert.Equal(stopped, shown.Front);

        // Neither a figure that is placed nor one that is used again has the old offset.
        front.Owner.Position += Vector3.UnitZ;
        game.RunSteps(1);
        Assert.Equal(front.Owner.Position, shown.Front);
        // The camera's mask of 1 admits only layer 0, so layer 1 takes the figure out of view for
        // a step, as if it had been put away.
        back.Owner.Layer = 1;
        game.RunSteps(1);
        (back.Owner.Layer, back.Speed) = (0, 0f);
        game.RunSteps(1);
        Assert.Equal(back.Owner.Position, shown.Back);
    }

    /// <summary>Each figure adapts to its neighbours, which adapt to it at the same time.</summary>
    [Fact]
    public void Figures_of_a_marching_rank_do_not_tremble()
    {
        AddCamera();
        Walker[] rank = [.. Enumerable.Range(0, 8).Select(i => AddFigure(new Vector3(1.2f * i, 0f, 0f)))];
        var (last, shown) = (new float[rank.Length], new float[rank.Length]);
        // Keeps the last two drawn frames. The rank walks along z, so a change in x can come only
        // from the spacing.
        game.Drawing += () => (last, shown) = (shown, [.. rank.Select(figure => figure.Owner.Position.X)]);
        foreach (var figure in rank)
            figure.Speed = 3f;
        game.RunSteps(200);
        for (var i = 0; i < rank.Length; i++)
            Assert.Equal(last[i], shown[i], 0.005f);
    }

    [Theory]
    [InlineData(0.01), InlineData(0.1)]
    public void Smooth_damping_converges_independently_of_the_frame_rate(double frame)
    {
        var (position, velocity) = (Vector3.Zero, Vector3.Zero);
        // The limit lies just below 1 because sums of 0.1 or 0.01 are not exact; with 1.0, ten
        // frames of 0.1 would be followed by an eleventh.
        for (var time = 0.0; time < 0.999; time += frame)
        {
            game.Frame(frame);
            position = SmoothMotionMath.SmoothDamp(position, Vector3.UnitX, ref velocity, 1f);
        }
        // A critically damped motion with a smoothing time of 1 has covered 1 - (1 + 2t) *
        // exp(-2t) after t seconds, which is about 0.594 at t = 1.
        Assert.Equal(1f - 3f * MathF.Exp(-2f), position.X, 3);
        // SmoothDamp receives no time, so the 100 calls below each advance by this frame's 0.1
        // seconds, 10 seconds in all.
        game.Frame(0.1);
        for (var i = 0; i < 100; i++)
            position = SmoothMotionMath.SmoothDamp(position, Vector3.UnitX, ref velocity, 1f);
        Assert.Equal(1f, position.X, 3);
    }

    /// <summary>
    /// With a length of 2 a full cycle takes 4: a time of 2.5 is 0.5 past the turn and gives 1.5,
    /// and 4.5 is 0.5 into the next cycle.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f), InlineData(1.5f, 1.5f), InlineData(2.5f, 1.5f), InlineData(4.5f, 0.5f)]
    public void PingPong_reverses_at_both_ends(float time, float value) => Assert.Equal(value, SmoothMotionMath.PingPong(time, 2f));

    /// <summary>
    /// Outside its keys a curve holds the first or last value. A looping one repeats from time 0
    /// with the last key's time as its period: 6 becomes 6 - 4 = 2, which lies halfway between the
    /// first two keys and gives 2.
    /// </summary>
    [Theory]
    [InlineData(0f, false, 1f), InlineData(2f, false, 2f), InlineData(3f, false, 3f), InlineData(9f, false, 0f), InlineData(6f, true, 2f)]
    public void Curves_interpolate_between_keys(float time, bool loops, float value)
    {
        var curve = new AnimationCurve { Keys = [new(1f, 1f), new(3f, 3f), new(4f, 0f)], Loops = loops };
        Assert.Equal(value, curve.At(time));
    }

    private static void AddCamera() =>
        new SceneObject("Camera") { Tag = "MainCamera", Position = new Vector3(0f, 10f, -20f) }.Add<Camera>().LayerMask = 1;

    private static Walker AddFigure(Vector3 position)
    {
        var figure = new SceneObject("Figure") { Position = position };
        figure.Add<CapsuleCollider>();
        figure.Add<VisualSpacing>();
        return figure.Add<Walker>();
    }

    private sealed class Walker : Component
    {
        public float Speed { get; set; }

        protected override void OnFixedStep()
        {
            if (Speed > 0f)
                Owner.Position += new Vector3(0f, 0f, Speed * Time.Delta);
        }
    }
}
