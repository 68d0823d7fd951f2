using System.Numerics;
using Engine;
using GameHost;
using Zaro;
using Habit = (int Chances, System.Action<Monkey> Do);

internal sealed partial class Monkey
{
    private const int LongPause = 120, GlideFrames = 30, WalkFrames = 300;

    /// <summary>A touch that leads back counts this many times; otherwise screens with few buttons would be left at once.</summary>
    private const int BackTouchWeight = 10;

    /// <summary>Delays of server responses in frames: short ones, and one beyond the game's timeout.</summary>
    private const int ShortDelayFrames = 40, LongDelayFrames = 300;

    /// <summary>Id of the finger that holds something while the first one touches.</summary>
    private const int SecondFinger = 2;

    /// <summary>Elements that lead into a battle and through it. Random touches alone would usually turn back before.</summary>
    private static readonly string[] ForwardTargets =
    [
        "battles", "Home/world", "duty1", "duty2", "duty3", "answer1", "march", "fight", "resume", "skip", "retry", "Recruit/ten",
    ];

    private static readonly string[] BackTargets = ["back", "retreat", "restart"];

    private static readonly Habit[] Actions =
    [
        (60, monkey => monkey.TouchSomething()),
        (36, monkey => monkey.TouchForwardTarget()),
        (24, monkey => monkey.TouchInTheScene()),
        (16, monkey => monkey.TouchAnywhere()),
        (20, monkey => monkey.Drag()),
        (6, monkey => monkey.InterruptDrag()),
        (4, monkey => monkey.TurnWheel()),
        (8, monkey => monkey.Escape()),
        (14, monkey => monkey.RunFrames(monkey.random.Next(LongPause))),
        (10, monkey => monkey.DelayServerAnswers()),
        (2, monkey => monkey.CutConnection()),
        (6, monkey => monkey.TapGateRepeatedly()),
    ];

    private static readonly Habit[] HabitsWhileWaiting =
    [
        (5, monkey => monkey.TouchAnywhere()),
        (2, monkey => monkey.Drag()),
        (4, monkey => monkey.Escape()),
        (3, monkey => monkey.connection?.Stall(0)),
        (1, monkey => monkey.CutConnection()),
    ];

    /// <summary>How often each element has been touched.</summary>
    private readonly Dictionary<string, int> touches = [];

    /// <summary>The paths of all elements that react to touches and are not covered.</summary>
    private static IEnumerable<string> Targets() => TargetsIn(Game.Current.Ui, "");

    private static IEnumerable<string> TargetsIn(UiObject holder, string above) => holder.Children.SelectMany((child, slot) =>
    {
        var shown = (child as UiWindow)?.Content ?? child;
        var path = above + (TestPlayerInput.Find(above + child.Name) == shown ? child.Name : $"{slot}");
        var listens = shown is UiButton || (shown.Clicked ?? shown.TouchBegan) is not null;
        var inside = shown.Visible ? TargetsIn(shown, path + "/") : [];
        return listens && TestPlayerInput.CanTouch(path) ? inside.Append(path) : inside;
    });

    /// <summary>The targets whose paths have one of these endings.</summary>
    private static IEnumerable<string> Open(string[] ways) => Targets().Where(path => ways.Any(path.EndsWith));

    /// <summary>Performs one random action, and then waits for a short random time.</summary>
    private void PerformRandomAction(Habit[] habits)
    {
        var lot = random.Next(habits.Sum(habit => habit.Chances));
        habits.First(habit => (lot -= habit.Chances) < 0).Do(this);
        RunFrames(random.Next(ShortPause));
    }

    /// <summary>
    /// Prefers elements that were rarely touched. All items of a list count as one element, so that others get their turn.
    /// </summary>
    private void TouchSomething()
    {
        var kinds = Targets().GroupBy(path => string.Concat(path.Where(character => !char.IsDigit(character))));
        if (kinds.MinBy(kind => (touches.GetValueOrDefault(kind.Key) + 1) * random.NextDouble()) is not { } chosen)
            return;
        touches[chosen.Key] = touches.GetValueOrDefault(chosen.Key) + (BackTargets.Any(chosen.Key.EndsWith) ? BackTouchWeight : 1);
        Touch(PickRandom(chosen)!);
    }

    private void TouchForwardTarget()
    {
        if (PickRandom(Open(ForwardTargets)) is not { } way)
            return;
        Touch(way);
        if (random.Next(2) == 0)
            AwaitChange(WalkFrames);
    }

    private void Touch(string path)
    {
        RecordAction(path);
        TestPlayerInput.TouchAt(TestPlayerInput.MiddleOf(path));
        // In the city a touch makes the camera glide, and the next touch stops it. Usually the monkey waits for the end.
        if (VisitLog.Screen == "Home" && random.Next(5) > 0)
            AwaitChange(GlideFrames);
    }

    /// <summary>Waits until another screen or window opens, for at most this many frames.</summary>
    private void AwaitChange(int frames)
    {
        var before = (VisitLog.Screen, VisitLog.Window);
        for (; frames > 0 && !IsWaiting && before == (VisitLog.Screen, VisitLog.Window); frames--)
            RunFrames(1);
    }

    /// <summary>Touches a visible object of the scene, such as a building, a monster or a chest.</summary>
    private void TouchInTheScene()
    {
        var sceneObjects = Game.Current.Objects.Roots.SelectMany(root => root.GetInSubtree<Collider>(onlyActive: true))
            .Select(thing => thing.Owner);
        if (PickRandom(sceneObjects.Where(sceneObject => PlaceOf(sceneObject) is not null)) is not { } chosen)
            return;
        RecordAction(chosen.Name);
        TestPlayerInput.TouchAt(PlaceOf(chosen)!.Value);
        if (VisitLog.Screen == "Floor" && random.Next(2) == 0)
            AwaitChange(LongPause);

        static Vector2? PlaceOf(SceneObject sceneObject) =>
            Camera.Main?.ToScreen(sceneObject.Position) is { X: > 0f, Y: > 0f } at && at.X < Screen.Width && at.Y < Screen.Height
                ? at
                : null;
    }

    /// <summary>Touches a gate repeatedly, also while it opens.</summary>
    private void TapGateRepeatedly()
    {
        if (VisitLog.Screen != "Floor"
            || Dungeon.Data.FindNode(node => node.trigger is TriggerType.GateNext or TriggerType.GatePre) is not { } gate)
            return;
        RecordAction($"gate {gate.id}");
        var map = Dungeon.Map;
        for (var frames = WalkFrames; frames > 0 && map.Exists(); frames -= ShortPause)
        {
            map.MoveAndTrigger(gate.vecPostion.X, gate.vecPostion.Z, $"{gate.id}");
            RunFrames(ShortPause);
        }
    }

    private void TouchAnywhere()
    {
        var position = RandomPoint();
        RecordAction($"touch {position:0}");
        TestPlayerInput.TouchAt(position);
    }

    private void Drag()
    {
        var (from, to) = (RandomScenePoint(), RandomScenePoint());
        RecordAction($"drag {from:0} {to:0}");
        TestPlayerInput.Drag(from, to);
    }

    /// <summary>Does something else during a drag, so that the dragged element may be gone when the finger is lifted.</summary>
    private void InterruptDrag()
    {
        var (from, to) = (RandomScenePoint(), RandomScenePoint());
        RecordAction($"hold {from:0}");
        Input.Touch(SecondFinger, from, TouchPhase.Began);
        Input.Touch(SecondFinger, (from + to) / 2f, TouchPhase.Moved);
        RunFrames(2);
        PickRandom<Action>([Escape, TouchForwardTarget, TouchSomething, Drag])!();
        RecordAction($"let go {to:0}");
        Input.Touch(SecondFinger, to, TouchPhase.Moved);
        Input.Touch(SecondFinger, to, TouchPhase.Ended);
        RunFrames(2);
    }

    private void TurnWheel()
    {
        RecordAction("wheel");
        Input.MovePointer(RandomPoint());
        Input.TurnWheel(random.Next(-5, 6));
    }

    private void Escape()
    {
        RecordAction("Escape");
        TestPlayerInput.Press(Key.Escape);
    }

    /// <summary>Delays server responses, so that they may arrive on another screen.</summary>
    private void DelayServerAnswers()
    {
        var frames = random.Next(10) == 0 ? LongDelayFrames : random.Next(ShortDelayFrames);
        RecordAction($"stall {frames}");
        connection?.Stall(frames);
        TouchSomething();
        if (random.Next(3) == 0)
            Escape();
    }

    private void CutConnection()
    {
        RecordAction("cut");
        ZaroClient.app?.OnDisconnected("cut by the monkey test");
    }

    private Vector2 RandomPoint() => new(random.Next(Screen.Width), random.Next(Screen.Height));

    private Vector2 RandomScenePoint() =>
        random.Next(2) == 0 && PickRandom(Targets()) is { } path ? TestPlayerInput.MiddleOf(path) : RandomPoint();

    private T? PickRandom<T>(IEnumerable<T> choices)
    {
        List<T> all = [.. choices];
        return all.ElementAtOrDefault(random.Next(all.Count));
    }
}
