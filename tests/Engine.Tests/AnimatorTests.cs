/*
 * Tests the animator on a small soldier model that is made in code, written as GLB and read back
 * through the asset reader together with its controller. All tests share the one template, but
 * each works on its own instance in its own game. Run advances the game in steps of 0.02 seconds,
 * and the Receiver component on the soldier notes which animation events arrive. Clips last one
 * second, which the times in the tests rely on.
 */
using System.Numerics;
using System.Text;
using System.Text.Json.Nodes;
using Engine;
using SharpGLTF.Schema2;
using Xunit;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// Attack has a clip and is the target of a transition, but no entry under the states, so it
    /// plays without any options. The comment and the trailing commas are part of what the reader
    /// has to accept.
    /// </summary>
    private const string Controller = """
        {
          "start": "Idle",
          "parameters": { "state": "Int", "cheer": "Trigger" },
          "states": {
            "Idle": { "loops": true },
            "Run": { "loops": true },
            "Aim": { "then": "Attack" },
            "Dead": { "stays": true }, // lies until somebody plays another state
          },
          "transitions": [
            { "to": "Attack", "when": "cheer" },
            { "to": "Idle", "when": "state = 0" },
            { "to": "Run", "when": "state = 2" },
          ],
        }
        """;

    internal static readonly Template Soldier = MakeSoldier();

    /// <summary>
    /// Fields are initialised from top to bottom, so the game exists before the soldier is
    /// instantiated.
    /// </summary>
    private readonly Game game = new();
    private readonly SceneObject soldier = Soldier.Instantiate();
    private readonly Animator animator;
    private readonly Receiver receiver;

    public AnimatorTests()
    {
        receiver = soldier.Add<Receiver>();
        animator = soldier.Get<Animator>()!;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Models_are_converted_to_left_handed_axes_and_posed_when_visible()
    {
        var arm = soldier.Child("Bip/Arm")!;
        // The model has the arm at x = -1; the change from right-handed to left-handed axes flips
        // that sign.
        Assert.Equal(new Vector3(1f, 2f, 0f), arm.LocalPosition);
        Assert.Equal(["Idle", "Run", "Aim", "Attack", "Dead"], animator.Clips.Select(c => c.Name));

        // The soldier has not been drawn, so the arm stays put while the clip's time goes on. Once
        // it counts as visible, the next step poses it for 0.5 + 0.02 seconds, at height 2.52.
        Run(0.5f);
        Assert.Equal(2f, arm.LocalPosition.Y);
        soldier.Get<ModelRenderer>()!.LastVisibleFrame = long.MaxValue;
        Run(0.02f);
        Assert.Equal(2.52f, arm.LocalPosition.Y, 0.001f);
    }

    [Fact]
    public void Parameters_trigger_transitions_and_played_states_finish()
    {
        Assert.Equal("Idle", animator.CurrentState);
        animator.SetInt("state", 2);
        Run(0.02f);
        Assert.Equal("Run", animator.CurrentState);

        // An unknown state changes nothing, and setting the parameter to the value it has does not
        // interrupt Aim. After 0.9 seconds Aim still plays; at 1.4 it has passed on to Attack; at
        // 2.4 Attack is over and state = 2 leads back to Run.
        animator.Play("Aim");
        animator.Play("No such state");
        animator.SetInt("state", 2);
        Run(0.9f);
        Assert.Equal("Aim", animator.CurrentState);
        Run(0.5f);
        Assert.Equal("Attack", animator.CurrentState);
        Run(1f);
        Assert.Equal("Run", animator.CurrentState);

        // A state that stays holds on after its clip has ended, and neither a parameter nor a
        // trigger leads out of it. Only Play does.
        animator.Play("Dead");
        Run(3f);
        Assert.Equal("Dead", animator.CurrentState);
        animator.SetInt("state", 0);
        animator.SetTrigger("cheer");
        Run(1.5f);
        Assert.Equal("Dead", animator.CurrentState);

        animator.Play("Run");
        // The trigger set while the soldier was dead is still waiting, so it starts Attack now. It
        // is used up by that, and Run follows when the attack ends.
        animator.SetInt("state", 2);
        Run(0.5f);
        Assert.Equal("Attack", animator.CurrentState);
        Run(1f);
        Assert.Equal("Run", animator.CurrentState);

        animator.Play("Dead");
        (soldier.Active, soldier.Active) = (false, true);
        // The pair above is assigned from left to right, so the soldier is switched off and on
        // again. That brings back the start state and sets the parameters to zero.
        Assert.Equal(("Idle", 0), (animator.CurrentState, animator.GetInt("state")));
    }

    [Fact]
    public void Animation_events_fire_once_per_play_with_matching_arguments()
    {
        animator.Play("Attack");
        Run(0.6f);
        // All four events lie at 0.5 seconds and come in the order of the file. The one for
        // "Nobody" finds no method and is passed over.
        Assert.Equal(["whole slash 7", "number 7", "text slash"], receiver.Calls);
        animator.Play("Attack");
        // At speed 0 the new play never gets to 0.5 seconds, so the count stays at three.
        animator.Speed = 0f;
        Run(2f);
        Assert.Equal(3, receiver.Calls.Count);
        receiver.Calls.Clear();

        Time.Scale = 20f;
        animator.Speed = 1f;
        animator.Play("Run");
        // One frame covers 0.1 × 20 = 2 seconds, two rounds of Run. Its event at 0.4 is passed
        // twice, at 0.4 and 1.4, and must not be lost or merged.
        game.Frame(0.1);
        Assert.Equal(["step", "step"], receiver.Calls);
    }

    [Fact]
    public void Event_receivers_can_change_state_and_their_exceptions_are_logged()
    {
        var errors = new List<string>();
        Log.Written += Note;
        // The event at 0.4 seconds changes the state in the middle of an update, and the animator
        // must not return to Run afterwards.
        receiver.OnStep = () => animator.Play("Dead");
        animator.Play("Run");
        Run(1f);
        Assert.Equal("Dead", animator.CurrentState);
        // One second of Run has one event, so the exception is logged once, and the animator
        // carries on in the same state.
        receiver.OnStep = () => throw new InvalidOperationException("stumbled");
        animator.Play("Run");
        Run(1f);
        Log.Written -= Note;
        Assert.Equal("Run", animator.CurrentState);
        Assert.Contains("stumbled", Assert.Single(errors));

        void Note(LogEntry entry) => errors.Add(entry.Text);
    }

    /// <summary>
    /// The first case uses a parameter that is not declared, the second the unknown option "loop".
    /// The message has to name the culprit.
    /// </summary>
    [Theory]
    [InlineData("""{ "start": "Idle", "states": {}, "transitions": [{ "to": "Idle", "when": "speed = 1" }] }""", "speed")]
    [InlineData("""{ "start": "Idle", "states": { "Idle": { "loop": true } } }""", "loop")]
    public void Invalid_controllers_are_reported(string json, string culprit) =>
        Assert.Contains(culprit,
            Assert.Throws<DataFileFormatException>(() => AnimatorController.Read("soldier", Encoding.UTF8.GetBytes(json))).Message);

    /// <summary>Reads the soldier as from a bundle, with the controller that its file names.</summary>
    private static Template MakeSoldier()
    {
        // The model names "soldier.controller", but the lookup answers only to the path with
        // "Assets/", so the name has to be resolved against the model's own folder.
        var controller = AnimatorController.Read("soldier.controller", Encoding.UTF8.GetBytes(Controller));
        return (Template)AssetReaderRegistry.Read(
            new BundledAssetFile("Assets/soldier.glb", MakeModel(), path => path == "Assets/soldier.controller" ? [controller] : []))[0];
    }

    /// <summary>Clips of one second that lift the arm by one.</summary>
    private static byte[] MakeModel()
    {
        var model = ModelRoot.CreateModel();
        var arm = model.UseScene(0).CreateNode("Bip").CreateNode("Arm");
        arm.LocalTransform = new SharpGLTF.Transforms.AffineTransform(null, null, new Vector3(-1f, 2f, 0f));
        foreach (var name in new[] { "Idle", "Run", "Aim", "Attack", "Dead" })
            model.CreateAnimation(name).CreateTranslationChannel(
                arm, new Dictionary<float, Vector3> { [0f] = new(-1f, 2f, 0f), [1f] = new(-1f, 3f, 0f) });
        // Animations are numbered in the order of their creation above: 1 is Run and 3 is Attack.
        model.LogicalAnimations[1].Extras = JsonNode.Parse("""{ "events": [{ "time": 0.4, "function": "Step" }] }""");
        model.LogicalAnimations[3].Extras = JsonNode.Parse("""
            { "events": [
              { "time": 0.5, "function": "Hit", "text": "slash", "int": 7 },
              { "time": 0.5, "function": "Count", "text": "slash", "int": 7 },
              { "time": 0.5, "function": "Say", "text": "slash" }, { "time": 0.5, "function": "Nobody" }
            ] }
            """);
        model.DefaultScene.Extras = JsonNode.Parse("""{ "controller": "soldier.controller" }""");
        return [.. model.WriteGLB()];
    }

    /// <summary>
    /// Rounds because a quotient such as 0.9 / 0.02 can come out just below 45, and cutting it off
    /// would lose a step.
    /// </summary>
    private void Run(float seconds) => game.RunSteps((int)MathF.Round(seconds / 0.02f));

    /// <summary>
    /// Has methods with the same names as Receiver. A "hidden" in the calls shows that an event
    /// went to the wrong one.
    /// </summary>
    private class BaseReceiver : Component
    {
        public List<string> Calls { get; } = [];

        public void Hit(int number) => Calls.Add("hidden");

        public virtual void Say(string text) => Calls.Add("hidden");
    }

    private sealed class Receiver : BaseReceiver
    {
        public Action? OnStep;

        public void Hit(AnimationEvent clipEvent) => Calls.Add($"whole {clipEvent.Text} {clipEvent.Int}");

        /// <summary>
        /// Returns a value to show that event methods need not be void.
        /// </summary>
        public bool Count(int number)
        {
            Calls.Add($"number {number}");
            return true;
        }

        public override void Say(string text) => Calls.Add($"text {text}");

        public void Step()
        {
            // Noted before OnStep runs, so the call is recorded even when OnStep throws.
            Calls.Add("step");
            OnStep?.Invoke();
        }
    }
}
