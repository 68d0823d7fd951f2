/*
 * Runs the same small battle at several speeds and frame rates and demands the same list of events
 * each time. Fight builds a game with a fixed seed, adds twelve fighters and runs frames until 600
 * steps are reached. Each Fighter uses routines, schedules, navigation and animation, and records
 * what happens through Note. As Note also draws a random number, one draw too many or too few
 * changes the events that follow.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Xunit;

/// <summary>The simulation depends only on its steps: a small fight with everything that can wait, move or die.</summary>
public sealed class SimulationDeterminismTests
{
    private const int Steps = 600;

    private static readonly double[][] FrameTimes = [[1 / 10.0], [1 / 30.0], [1 / 60.0], [0.003, 0.07, 0.016, 0.25, 0.031]];

    [Theory]
    [InlineData(1f), InlineData(2f), InlineData(20f)]
    public void Simulation_is_independent_of_speed_and_frame_rate(float speed)
    {
        // The reference run takes one fixed step per frame at normal speed.
        var expected = Fight(1f, [Time.FixedStep]);
        string[] kinds = ["hit", "steps", "seconds", "end", "routine", "fell", "ghost", "beat"];
        // Guards against an empty success: equal lists prove little if some kind of event did not
        // occur.
        Assert.All(kinds, what => Assert.Contains(expected, e => e.What == what));
        // Figures start at x = -10 or 10 and walk to targets within 2 of the centre, so an x below
        // 5 can only come from walking.
        Assert.Contains(expected, recordedEvent => MathF.Abs(recordedEvent.Where.X) < 5f); // they have walked
        Assert.All(FrameTimes, frames => Assert.Equal(expected, Fight(speed, frames)));
    }

    private static List<RecordedEvent> Fight(float speed, double[] frames)
    {
        using var game = new Game(seed: 7);
        var ground = NavMeshSource.Create(new TerrainData(2, new Vector3(60f, 1f, 60f), new float[4]), new Vector3(-30f, 0f, -30f));
        game.Navigation.Build([ground], Vector3.Zero, new Vector3(100f));
        var recordedEvents = new List<RecordedEvent>();
        for (var i = 0; i < 12; i++)
        {
            var figure = AnimatorTests.Soldier.Instantiate();
            figure.Position = new Vector3(i % 2 * 20f - 10f, 0f, i);
            // No frame number can exceed this, so visibility can't differ between runs that draw
            // different numbers of frames.
            figure.Get<ModelRenderer>()!.LastVisibleFrame = long.MaxValue;
            figure.Add(new Fighter(recordedEvents));
        }
        Time.Scale = speed;
        for (var frame = 0; Time.Steps < Steps; frame++)
            game.Frame(frames[frame % frames.Length]);
        // A long frame at high speed runs several steps and can pass the limit, so later events
        // are cut off. FindAll also copies the list before the game is disposed, which keeps out
        // whatever is noted during disposal.
        return recordedEvents.FindAll(d => d.Step <= Steps);
    }

    /// <summary>
    /// As a record it compares by value, so positions and rotations must match exactly, without a
    /// tolerance.
    /// </summary>
    private sealed record RecordedEvent(long Step, string What, Vector3 Where, Quaternion Facing, int Luck);

    private sealed class Fighter(List<RecordedEvent> recordedEvents) : Component
    {
        private int life = 4;

        public void Hit()
        {
            Note("hit");
            // Life falls only if the draw is 0. The comparison holds once, on the fourth such hit,
            // so further hits don't ask for destruction again.
            if (Game.Current.Random.Range(0, 2) == 0 && --life == 0)
                Game.Current.Objects.Destroy(Owner);
        }

        protected override void OnCreate()
        {
            Owner.Add<NavAgent>();
            StartRoutine(Fight());
            Schedule(() => Note("beat"), 0.3f, 0.77f);
        }

        protected override void OnDestroyed()
        {
            Note("fell");
            // Destruction outside a step, as when the game ends, must not create new objects.
            if (Time.InStep)
                new SceneObject("ghost").Add(new Ghost(this));
        }

        private IEnumerator Fight()
        {
            var random = Game.Current.Random;
            while (true)
            {
                yield return Wait.Seconds(random.Range(0.01f, 0.4f));
                Note("seconds");
                Owner.Get<NavAgent>()!.Destination = new Vector3(random.Range(-2f, 2f), 0f, random.Range(-2f, 2f));
                yield return Wait.EndOfFrame;
                Note("end");
                // The outer routine waits for the inner one to end, so "steps" is noted before
                // "routine".
                yield return StartRoutine(Strike(random.Range(10, 60)));
                Note("routine");
            }
        }

        private IEnumerator Strike(int steps)
        {
            Owner.Get<Animator>()!.Play("Attack");
            yield return Wait.Steps(steps);
            Note("steps");
        }

        private void Note(string what) =>
            recordedEvents.Add(new RecordedEvent(Time.Steps, what, Owner.Position, Owner.Rotation, Game.Current.Random.Range(0, 1000)));

        /// <summary>
        /// Checks that an object born while another dies gets its first frame at the same step in
        /// each run. It notes through the fallen fighter, as it has no list of its own.
        /// </summary>
        private sealed class Ghost(Fighter fallen) : Component
        {
            protected override void OnFirstFrame() => fallen.Note("ghost");
        }
    }
}
