using System.Numerics;
using Engine;
using GameHost;
using Zaro;
using Habit = (int Chances, System.Action<Monkey> Do);

internal sealed partial class Monkey
{
    private const int LongPause = 120, GlideFrames = 30, WalkFrames = 300;

    /// <summary>A touch that leads back counts as so many: a screen with few buttons would be left before anything has happened.</summary>
    private const int Reluctance = 10;

    /// <summary>Frames for which the server's answers are late: a little, and beyond what the game puts up with.</summary>
    private const int ShortStall = 40, LongStall = 300;

    /// <summary>The finger beside the one that does the touching.</summary>
    private const int Thumb = 2;

    /// <summary>What leads to a battle and through it. Left to chance, the monkey would turn back long before it got there.</summary>
    private static readonly string[] WaysOn =
    [
        "battles", "Home/world", "duty1", "duty2", "duty3", "answer1", "march", "fight", "resume", "skip", "retry", "Recruit/ten",
    ];

    private static readonly string[] WaysBack = ["back", "retreat", "restart"];

    private static readonly Habit[] Habits =
    [
        (60, monkey => monkey.TouchSomething()),
        (36, monkey => monkey.PressOn()),
        (24, monkey => monkey.TouchInTheScene()),
        (16, monkey => monkey.TouchAnywhere()),
        (20, monkey => monkey.Drag()),
        (6, monkey => monkey.MeddleInADrag()),
        (4, monkey => monkey.TurnWheel()),
        (8, monkey => monkey.Escape()),
        (14, monkey => monkey.Watch(monkey.random.Next(LongPause))),
        (10, monkey => monkey.StallLine()),
        (2, monkey => monkey.CutConnection()),
        (6, monkey => monkey.HurryThroughAGate()),
    ];

    private static readonly Habit[] HabitsWhileWaiting =
    [
        (5, monkey => monkey.TouchAnywhere()),
        (2, monkey => monkey.Drag()),
        (4, monkey => monkey.Escape()),
        (3, monkey => monkey.line?.Stall(0)),
        (1, monkey => monkey.CutConnection()),
    ];

    /// <summary>How often it has touched each thing.</summary>
    private readonly Dictionary<string, int> touches = [];

    /// <summary>The paths of all that listens to touches and lies open to them.</summary>
    private static IEnumerable<string> Targets() => TargetsIn(Game.Current.Ui, "");

    private static IEnumerable<string> TargetsIn(UiObject holder, string above) => holder.Children.SelectMany((child, place) =>
    {
        var shown = (child as UiWindow)?.Content ?? child;
        var path = above + (Finger.Find(above + child.Name) == shown ? child.Name : $"{place}");
        var listens = shown is UiButton || (shown.Clicked ?? shown.TouchBegan) is not null;
        var inside = shown.Visible ? TargetsIn(shown, path + "/") : [];
        return listens && Finger.CanTouch(path) ? inside.Append(path) : inside;
    });

    /// <summary>Those targets whose paths have one of these endings.</summary>
    private static IEnumerable<string> Open(string[] ways) => Targets().Where(path => ways.Any(path.EndsWith));

    /// <summary>Does one thing, and looks at what comes of it for a moment.</summary>
    private void Indulge(Habit[] habits)
    {
        var lot = random.Next(habits.Sum(habit => habit.Chances));
        habits.First(habit => (lot -= habit.Chances) < 0).Do(this);
        Watch(random.Next(ShortPause));
    }

    /// <summary>What it has touched least tempts it most, and a whole list counts as one thing: so it gets around.</summary>
    private void TouchSomething()
    {
        var kinds = Targets().GroupBy(path => string.Concat(path.Where(letter => !char.IsDigit(letter))));
        if (kinds.MinBy(kind => (touches.GetValueOrDefault(kind.Key) + 1) * random.NextDouble()) is not { } chosen)
            return;
        touches[chosen.Key] = touches.GetValueOrDefault(chosen.Key) + (WaysBack.Any(chosen.Key.EndsWith) ? Reluctance : 1);
        Touch(AnyOf(chosen)!);
    }

    private void PressOn()
    {
        if (AnyOf(Open(WaysOn)) is not { } way)
            return;
        Touch(way);
        if (random.Next(2) == 0)
            AwaitChange(WalkFrames);
    }

    private void Touch(string path)
    {
        Remember(path);
        Finger.TouchAt(Finger.MiddleOf(path));
        // In the city a touch sets the camera gliding, and the next one stops it. Mostly the monkey has the patience.
        if (Sights.Screen == "Home" && random.Next(5) > 0)
            AwaitChange(GlideFrames);
    }

    /// <summary>Keeps its hands still until another screen or window opens, but not for longer than this.</summary>
    private void AwaitChange(int frames)
    {
        for (var before = (Sights.Screen, Sights.Window); frames > 0 && !IsWaiting && before == (Sights.Screen, Sights.Window); frames--)
            Watch(1);
    }

    /// <summary>A building, a monster, a box: whatever is in the picture and can be hit.</summary>
    private void TouchInTheScene()
    {
        var things = Game.Current.Objects.Roots.SelectMany(root => root.GetBelow<Collider>(onlyActive: true)).Select(thing => thing.Owner);
        if (AnyOf(things.Where(thing => PlaceOf(thing) is not null)) is not { } chosen)
            return;
        Remember(chosen.Name);
        Finger.TouchAt(PlaceOf(chosen)!.Value);
        if (Sights.Screen == "Floor" && random.Next(2) == 0)
            AwaitChange(LongPause);

        static Vector2? PlaceOf(SceneObject thing) =>
            Camera.Main?.ToScreen(thing.Position) is { X: > 0f, Y: > 0f } at && at.X < Screen.Width && at.Y < Screen.Height ? at : null;
    }

    /// <summary>Taps it again and again, also while it opens.</summary>
    private void HurryThroughAGate()
    {
        if (Sights.Screen != "Floor" || Dungeon.Data.FindNode(node => node.trigger is TriggerType.GateNext or TriggerType.GatePre) is not { } gate)
            return;
        Remember($"gate {gate.id}");
        var map = Dungeon.Map;
        for (var frames = WalkFrames; frames > 0 && map.Exists(); frames -= ShortPause)
        {
            map.MoveAndTrigger(gate.vecPostion.X, gate.vecPostion.Z, $"{gate.id}");
            Watch(ShortPause);
        }
    }

    private void TouchAnywhere()
    {
        var place = Anywhere();
        Remember($"touch {place:0}");
        Finger.TouchAt(place);
    }

    private void Drag()
    {
        var (from, to) = (Somewhere(), Somewhere());
        Remember($"drag {from:0} {to:0}");
        Finger.Drag(from, to);
    }

    /// <summary>What a finger holds may be gone when it is lifted.</summary>
    private void MeddleInADrag()
    {
        var (from, to) = (Somewhere(), Somewhere());
        Remember($"hold {from:0}");
        Input.Touch(Thumb, from, TouchPhase.Began);
        Input.Touch(Thumb, (from + to) / 2f, TouchPhase.Moved);
        Watch(2);
        AnyOf<Action>([Escape, PressOn, TouchSomething, Drag])!();
        Remember($"let go {to:0}");
        Input.Touch(Thumb, to, TouchPhase.Moved);
        Input.Touch(Thumb, to, TouchPhase.Ended);
        Watch(2);
    }

    private void TurnWheel()
    {
        Remember("wheel");
        Input.MovePointer(Anywhere());
        Input.TurnWheel(random.Next(-5, 6));
    }

    private void Escape()
    {
        Remember("Escape");
        Finger.Press(Key.Escape);
    }

    /// <summary>The answer to what it touches now may find it somewhere else.</summary>
    private void StallLine()
    {
        var frames = random.Next(10) == 0 ? LongStall : random.Next(ShortStall);
        Remember($"stall {frames}");
        line?.Stall(frames);
        TouchSomething();
        if (random.Next(3) == 0)
            Escape();
    }

    private void CutConnection()
    {
        Remember("cut");
        ZaroClient.app?.OnDisconnected("a monkey has pulled the plug");
    }

    private Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));

    private Vector2 Somewhere() => random.Next(2) == 0 && AnyOf(Targets()) is { } path ? Finger.MiddleOf(path) : Anywhere();

    private T? AnyOf<T>(IEnumerable<T> choices)
    {
        List<T> all = [.. choices];
        return all.ElementAtOrDefault(random.Next(all.Count));
    }
}
