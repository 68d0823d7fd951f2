using System.Numerics;
using Engine;

/// <summary>Acts as a player: finds elements on the screen and touches them.</summary>
internal static class TestPlayerInput
{
    /// <summary>Finds an element by its path, such as "Corps/levelUp". A number is an index in a list, as in "Corps/corps/3".</summary>
    public static UiObject? Find(string path)
    {
        UiObject? found = Game.Current.Ui;
        foreach (var name in path.Split('/'))
        {
            found = int.TryParse(name, out var slot) ? found?.Children.ElementAtOrDefault(slot) : (found as UiComponent)?.Child(name);
            found = (found as UiWindow)?.Content ?? found;
        }
        return found;
    }

    /// <summary>Whether the element is visible and nothing covers it.</summary>
    public static bool CanTouch(string path) => CanTouch(Find(path));

    public static bool CanTouch(UiObject? target)
    {
        var under = target is null ? null : Game.Current.Ui.HitTestScreen(MiddleOf(target));
        while (under is not null && under != target)
            under = under.Parent;
        return under is not null;
    }

    /// <summary>Waits until the element can be touched, and touches it.</summary>
    public static void Touch(string path)
    {
        RealTime.RunUntil(() => CanTouch(path));
        TouchAt(MiddleOf(path));
    }

    /// <summary>Touches a point of the scene.</summary>
    public static void Tap(Vector3 point) => TouchAt(Camera.Main!.ToScreen(point)!.Value);

    public static void Drag(string path, Vector2 to) => Drag(MiddleOf(path), to);

    public static void Drag(Vector2 from, Vector2 to)
    {
        (Vector2, TouchPhase)[] way =
            [(from, TouchPhase.Began), ((from + to) / 2f, TouchPhase.Moved), (to, TouchPhase.Moved), (to, TouchPhase.Ended)];
        foreach (var (position, phase) in way)
        {
            Input.Touch(1, position, phase);
            Game.Current.Frame(0.02);
        }
    }

    public static void Press(Key key)
    {
        Input.Press(key);
        Game.Current.Frame(0.02);
        Input.Release(key);
        Game.Current.Frame(0.02);
    }

    public static Vector2 MiddleOf(string path) => MiddleOf(Find(path)!);

    public static void TouchAt(Vector2 position)
    {
        Input.Touch(1, position, TouchPhase.Began);
        Game.Current.Frame(0.02);
        Input.Touch(1, position, TouchPhase.Ended);
        Game.Current.Frame(0.02);
    }

    private static Vector2 MiddleOf(UiObject target)
    {
        var position = target.ToRoot(new Vector2(target.Width, target.Height) / 2f) * Game.Current.Ui.ContentScale;
        return new Vector2(position.X, Screen.Height - position.Y);
    }
}
