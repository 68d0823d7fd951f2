/*
 * Checks the order in which behaviour trees run their tasks, and what happens when trees are
 * switched, destroyed or misread. Plant reads a JSON plan into a tree on a shared scene object,
 * and AssertTick runs one tick and compares the words that the Say tasks recorded. The reader
 * creates those tasks, so tests reach them through static state: Answers sets their results and
 * duringTask runs code inside them. The constructor resets that state because it outlives each
 * test.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Engine;
using Xunit;

public sealed class BehaviourTests : IDisposable
{
    private static readonly List<string> Said = [];
    private static readonly Dictionary<string, BehaviourStatus> Answers = [];
    private static Action? duringTask;

    private readonly Game game = new();

    public BehaviourTests()
    {
        Said.Clear();
        Answers.Clear();
        duringTask = null;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Sequences_recheck_earlier_tasks_and_steps_resume()
    {
        Plant("""
            { "sequence": [{ "task": "Say", "Word": "a" },
              { "steps": [{ "task": "Say", "Word": "b" }, { "task": "Say", "Word": "c" }] }] }
            """);
        Answers["c"] = BehaviourStatus.Running;
        AssertTick("a! b! c!");
        // The finished task a is entered afresh, while the steps go straight to c, which is still
        // running and so gets no "!".
        AssertTick("a! c");
        Answers["a"] = BehaviourStatus.Failure;
        AssertTick("a!");
        Answers["a"] = BehaviourStatus.Success;
        // The failure of a cut the steps short, so they begin again at b rather than at c.
        AssertTick("a! b! c!");
        Answers["c"] = BehaviourStatus.Success;
        AssertTick("a! c");
        AssertTick("a! b! c!");
    }

    [Fact]
    public void Selectors_take_the_first_child_that_does_not_fail()
    {
        Plant("""
            { "select": [{ "not": { "task": "Say", "Word": "a" } }, { "task": "Say", "Word": "b" },
              { "try": { "task": "Say", "Word": "c" } }, { "task": "Say", "Word": "d" }] }
            """);
        Answers["b"] = Answers["c"] = BehaviourStatus.Failure;
        // Here a succeeds, so "not" fails; b fails; "try" hides the failure of c, and d is not
        // reached.
        AssertTick("a! b! c!");
        Answers["b"] = BehaviourStatus.Running;
        AssertTick("a! b!");
        Answers["a"] = BehaviourStatus.Failure;
        AssertTick("a!");
    }

    [Fact]
    public void Destroyed_trees_are_freed_even_if_none_has_run_since()
    {
        var destroyed = PlantAndDestroy();
        Plant("""{ "task": "Say", "Word": "b" }""");
        GC.Collect();
        Assert.False(destroyed.IsAlive);

        // Kept out of line so that no local variable of the test holds the tree during the
        // collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference PlantAndDestroy()
        {
            var tree = Plant("""{ "task": "Say", "Word": "a" }""");
            game.Objects.DestroyNow(tree.Owner);
            return new WeakReference(tree);
        }
    }

    [Fact]
    public void Tasks_can_disable_and_destroy_running_trees()
    {
        var first = Plant("""{ "sequence": [{ "task": "Say", "Word": "a" }, { "task": "Say", "Word": "b" }] }""");
        var second = Plant("""{ "task": "Say", "Word": "c" }""");
        duringTask = () => (first.IsOn, second.IsOn) = (false, false);
        AssertTick("a!");
        duringTask = null;
        AssertTick("");
        (second.IsOn, first.IsOn) = (true, true);
        // Trees run in the order in which they were switched on, so the second one now comes
        // first.
        AssertTick("c! a! b!");
        duringTask = () => (first.IsOn, first.IsOn) = (false, true);
        // Switching the first tree off and on again from within c keeps it out of the tick under
        // way.
        AssertTick("c!");
        duringTask = () => game.Objects.Destroy(first);
        AssertTick("c!");
        // The tasks a, b and c were loaded once each; switching a tree off and on does not load
        // them again.
        Assert.Equal(3, first.Owner.Get<Loads>()!.Count);

        second.IsOn = false;
        var doomed = Plant("""{ "sequence": [{ "task": "Say", "Word": "d" }, { "task": "Say", "Word": "e" }] }""");
        duringTask = () => game.Objects.Destroy(doomed);
        AssertTick("d!");
    }

    [Theory]
    [InlineData("[\n{ \"task\": \"Nobody\" }]", "x.tree(1): ")]
    [InlineData("{ \"steps\": [\n\"Nobody\"] }", "x.tree(2): there is no behaviour task \"Nobody\"")]
    [InlineData("{ \"steps\": [{ \"task\": \"Say\",\n \"Wrd\": 1 }] }", "x.tree(2): Say has no \"Wrd\"")]
    [InlineData("{ \"dance\": [] }", "x.tree(1): \"dance\" is not a kind of behaviour node")]
    public void Invalid_plans_are_reported_with_their_line(string text, string problem)
    {
        var error = Assert.Throws<DataFileFormatException>(() => BehaviourTreeAsset.Read("x.tree", Encoding.UTF8.GetBytes(text)));
        Assert.StartsWith(problem, error.Message);
    }

    private BehaviourTree Plant(string plan)
    {
        var tree = (SceneObject.Find("soldier") ?? new SceneObject("soldier")).Add<BehaviourTree>();
        tree.Asset = BehaviourTreeAsset.Read("x.tree", Encoding.UTF8.GetBytes(plan));
        tree.IsOn = true;
        return tree;
    }

    private void AssertTick(string said)
    {
        Said.Clear();
        game.Behaviours.Tick();
        Assert.Equal(said.Trim(), string.Join(' ', Said));
    }

    /// <summary>Records its word, followed by "!" if the tree has just entered the task.</summary>
    public sealed class Say : BehaviourTask
    {
        public string Word = "";

        private bool isNew;

        protected override void OnLoad() => Owner.GetOrAdd<Loads>().Count++;

        protected override void OnStart() => isNew = true;

        protected override BehaviourStatus OnRun()
        {
            Said.Add(isNew ? Word + "!" : Word);
            // Stays false while the task is resumed, until OnStart marks a new entry.
            isNew = false;
            // Runs after the word is recorded and before the result is returned, so a tree can
            // vanish in the middle of its own task.
            duringTask?.Invoke();
            return Answers.GetValueOrDefault(Word, BehaviourStatus.Success);
        }
    }

    public sealed class Loads : Component
    {
        public int Count;
    }
}
