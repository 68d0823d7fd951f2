/*
 * Checks the order of work in the game loop: hooks, fixed steps, routines, scheduled calls and
 * destruction. Tests attach small components, advance time and compare what these have logged or
 * counted. Frame takes real seconds, which Time.Scale turns into game time, and may run several
 * fixed steps of 0.02 s or none, while RunSteps asks for an exact number. Destroy leaves the last
 * hooks to the next frame, whereas DestroyNow runs them within the call.
 */
using System.Collections;
using Engine;
using Xunit;

public sealed class LoopTests : IDisposable
{
    private readonly Game game = new();
    private readonly List<string> log = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Frame_phases_run_in_order()
    {
        var probe = new SceneObject("probe").Add<Probe>();
        probe.Log = log;
        probe.StartRoutine(probe.EachFrame());
        probe.StartRoutine(probe.EachStep());
        game.Frame(0.041);
        // 0.041 s holds two steps of 0.02 s. "body" comes first because StartRoutine runs a
        // routine at once up to its first yield.
        Assert.Equal(["body", "first", "step", "after step", "step", "after step", "frame", "late", "end"], log);
        log.Clear();
        game.Objects.Destroy(probe.Owner);
        // The component counts as gone at once, but its last hook waits for the next frame, in
        // which none of its other hooks run.
        Assert.False(probe.Exists());
        game.Frame(0.02);
        Assert.Equal(["destroyed"], log);
    }

    [Fact]
    public void Routines_started_in_frame_hooks_resume_in_the_next_frame()
    {
        var starter = new SceneObject("starter").Add<Starter>();
        for (var frame = 1; frame <= 3; frame++)
        {
            game.Frame(0.01);
            // Frame 1 resumes none and frame 2 the two started in frame 1, so the totals are 0, 2
            // and 4.
            Assert.Equal(2 * (frame - 1), starter.Resumed);
        }
    }

    [Fact]
    public void Stopping_a_routine_stops_its_nested_routine()
    {
        var probe = new SceneObject("probe").Add<Probe>();
        probe.Log = log;
        var outer = probe.StartRoutine(probe.HandsOn());
        game.RunSteps(2);
        // Also takes the lines out, so that the check below sees only what was logged after the
        // stop.
        Assert.Equal(2, log.RemoveAll(line => line == "after step"));
        probe.StopRoutine(outer);
        game.RunSteps(2);
        Assert.DoesNotContain("after step", log);
    }

    [Fact]
    public void Routines_keep_the_context_in_which_they_were_started()
    {
        var starter = new SceneObject("starter").Add<Starter>();
        List<object?> seen = [];
        using (new RoutineContext("outer"))
        {
            using (new RoutineContext("inner"))
                starter.StartRoutine(Waiting(nested: Waiting(nested: null)));
            seen.Add(RoutineContext.Current);
        }
        game.RunSteps(3);
        seen.Add(RoutineContext.Current);
        // Both routines start inside "inner" and see it again when they resume, the nested one
        // first, although that context has been closed by then.
        Assert.Equal(["inner", "inner", "outer", "inner", "inner", null], seen);

        IEnumerator Waiting(IEnumerator? nested)
        {
            seen.Add(RoutineContext.Current);
            yield return nested ?? (object)Wait.NextStep;
            seen.Add(RoutineContext.Current);
        }
    }

    [Fact]
    public void Timed_waits_start_in_the_step_they_begin()
    {
        var probe = new SceneObject("probe").Add<Probe>();
        probe.Log = log;
        probe.StartRoutine(probe.AfterOneStep(Wait.Seconds(0.5f)));
        Time.Scale = 20f;
        game.Frame(0.025);
        // 0.025 s at scale 20 is 0.5 s of game time, or 25 steps. The wait begins after step 1 and
        // takes 26, so it is due by step 27, which the next 0.04 s reach.
        Assert.DoesNotContain("waited", log);
        game.Frame(0.002);
        Assert.Contains("waited", log);
    }

    [Fact]
    public void Scheduled_calls_do_not_drift_and_survive_exceptions()
    {
        var beats = 0;
        new SceneObject("clock").Add<Starter>().Schedule(() => throw new InvalidOperationException($"{++beats}"), 0f, 1f);
        for (var frame = 0; frame < 300; frame++)
            game.Frame(1.0 / 29);
        // 300 / 29 is about 10.3 s, so calls fall due at 0, 1 and so on up to 10 s: eleven, each
        // of which throws.
        Assert.Equal(11, beats);
    }

    [Fact]
    public void Disabling_a_light_or_listener_returns_to_the_one_enabled_before()
    {
        AssertLastIsUsed<Light>(() => game.Rendering.Sun);
        AssertLastIsUsed<AudioListener>(() => game.Sound.Listener);
        AssertLastIsUsed<UiViewShifter>(() => game.Ui.ViewShifter);

        static void AssertLastIsUsed<T>(Func<T?> used) where T : Component, new()
        {
            var (first, second) = (new SceneObject("first").Add<T>(), new SceneObject("second").Add<T>());
            Assert.Same(second, used());
            second.Enabled = false;
            Assert.Same(first, used());
            first.Enabled = false;
            Assert.Null(used());
        }
    }

    [Fact]
    public void Hooks_can_destroy_immediately_and_destroyed_hooks_run_once()
    {
        var probes = Enumerable.Range(0, 3).Select(_ => new SceneObject("probe").Add<Probe>()).ToArray();
        var breaker = new SceneObject("breaker", probes[0].Owner).Add<Breaker>();
        game.Frame(0.01);
        foreach (var probe in probes)
            probe.Log = log;
        // The last victim is the parent of the breaker, which is therefore destroyed too; its last
        // hook then goes through the same victims again while the first round is still under way.
        breaker.Victims = [probes[1], probes[2].Owner, breaker.Owner.Parent!];
        // Already marked when the breaker reaches it, yet its hook must still run just once.
        game.Objects.Destroy(probes[2]);
        game.Frame(0.01);
        Assert.Equal(3, log.Count(line => line == "destroyed"));
    }

    [Fact]
    public void Fixed_steps_follow_component_creation_order()
    {
        var steppers = Enumerable.Range(0, 5).Select(i => new Stepper(() => log.Add($"{i}"))).ToArray();
        foreach (var stepper in steppers)
            new SceneObject("stepper") { Active = false }.Add(stepper);
        steppers[3].Owner.Active = steppers[1].Owner.Active = true;
        game.Objects.DestroyNow(steppers[1]);
        new SceneObject("waker").Add(new Stepper(() => Array.ForEach([4, 0, 2], i => steppers[i].Owner.Active = true)));
        game.RunSteps(2);
        // Step 1 runs 3 and then the waker; the woken 4, 0 and 2 join in step 2, sorted by
        // creation and not by waking.
        Assert.Equal(["3", "0", "2", "3", "4"], log);
    }

    [Fact]
    public void Children_and_components_of_destroyed_objects_are_destroyed()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent).Add<Probe>();
        child.Log = log;
        game.Objects.Destroy(parent);
        var late = new SceneObject("late", parent).Add<Probe>();
        // Leaving the doomed parent does not save the child, just as joining it late does not
        // spare the new one.
        child.Owner.Parent = null;
        game.Frame(0.01);
        Assert.False(late.Exists());
        Assert.Equal(["destroyed"], log);
    }

    /// <summary>
    /// On paper 0.1 s is five steps of 0.02 s, but here it takes six, and 1 s takes 51. The step
    /// counts in Timed_waits_start_in_the_step_they_begin rest on the 26 for 0.5 s.
    /// </summary>
    [Theory]
    [InlineData(0f, 0), InlineData(0.02f, 1), InlineData(0.04f, 2), InlineData(0.05f, 3), InlineData(0.1f, 6)]
    [InlineData(0.5f, 26), InlineData(0.9f, 46), InlineData(1f, 51), InlineData(1.001f, 51)]
    public void Delays_become_steps_in_single_precision(float seconds, int steps) => Assert.Equal(steps, Time.StepsFor(seconds));

    private sealed class Stepper(Action step) : Component
    {
        protected override void OnFixedStep() => step();
    }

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

    /// <summary>Destroys other objects in its frame hook, and again in its last hook.</summary>
    private sealed class Breaker : Component
    {
        public EngineObject[] Victims { get; set; } = [];

        protected override void OnFrame() => OnDestroyed();

        protected override void OnDestroyed()
        {
            foreach (var victim in Victims)
                Game.Current.Objects.DestroyNow(victim);
        }
    }

    private sealed class Probe : Component
    {
        /// <summary>
        /// A list of its own by default, so a probe writes to the test's log only once that has
        /// been handed over.
        /// </summary>
        public List<string> Log = [];

        public IEnumerator EachFrame()
        {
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

        public IEnumerator AfterOneStep(Wait wait)
        {
            // Lets the timed wait begin inside a step and not at the call of StartRoutine.
            yield return Wait.NextStep;
            yield return wait;
            Log.Add("waited");
        }

        public IEnumerator HandsOn()
        {
            yield return EachStep();
        }

        protected override void OnFirstFrame() => Log.Add("first");

        protected override void OnFixedStep() => Log.Add("step");

        protected override void OnFrame() => Log.Add("frame");

        protected override void OnLateFrame() => Log.Add("late");

        protected override void OnDestroyed() => Log.Add("destroyed");
    }
}
