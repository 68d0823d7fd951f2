using System.Collections;
using Engine;
using Xunit;

public sealed class LoopTests : IDisposable
{
    private readonly Game game = new();
    private readonly List<string> log = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_frame_runs_its_parts_in_order()
    {
        var probe = new SceneObject("probe").Add<Probe>();
        probe.Log = log;
        probe.StartRoutine(probe.EachFrame());
        probe.StartRoutine(probe.EachStep());
        game.Frame(0.041);
        Assert.Equal(["create", "body", "first", "step", "after step", "step", "after step", "frame", "late", "end"], log);
        log.Clear();
        game.Objects.Destroy(probe.Owner);
        Assert.False(probe.Exists());
        game.Frame(0.02);
        Assert.Equal(["destroyed"], log);
    }

    [Fact]
    public void Routines_started_in_a_frame_hook_go_on_in_the_next_frame()
    {
        var starter = new SceneObject("starter").Add<Starter>();
        for (var frame = 1; frame <= 3; frame++)
        {
            game.Frame(0.01);
            Assert.Equal(2 * (frame - 1), starter.Resumed);
        }
    }

    [Theory]
    [InlineData(0f, 0), InlineData(0.02f, 1), InlineData(0.04f, 2), InlineData(0.05f, 3), InlineData(0.1f, 6)]
    [InlineData(0.5f, 26), InlineData(0.9f, 46), InlineData(1f, 51), InlineData(1.001f, 51)]
    public void Delays_become_steps_in_single_precision(float seconds, int steps) => Assert.Equal(steps, Time.StepsFor(seconds));

    private sealed class Starter : Component
    {
        public int Resumed { get; private set; }

        protected override void OnFrame()
        {
            StartRoutine(NextFrame());
            StartRoutine(NextFrame());
        }

        private IEnumerator NextFrame()
        {
            yield return null;
            Resumed++;
        }
    }

    private sealed class Probe : Component
    {
        public List<string> Log = [];

        public IEnumerator EachFrame()
        {
            Log.Add("create");
            Log.Add("body");
            yield return Wait.EndOfFrame;
            Log.Add("end");
        }

        public IEnumerator EachStep()
        {
            while (true)
            {
                yield return Wait.NextStep;
                Log.Add("after step");
            }
        }

        protected override void OnFirstFrame() => Log.Add("first");

        protected override void OnFixedStep() => Log.Add("step");

        protected override void OnFrame() => Log.Add("frame");

        protected override void OnLateFrame() => Log.Add("late");

        protected override void OnDestroyed() => Log.Add("destroyed");
    }
}
