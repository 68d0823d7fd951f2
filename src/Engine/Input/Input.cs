using System.Numerics;

namespace Engine;

/// <summary>
/// The player's input since the last frame. Between two frames the window, or a test, reports input by the methods from
/// <see cref="Press(Key)"/> on; the next frame then sees it. Positions are in screen pixels from the lower left.
/// </summary>
public static class Input
{
    /// <summary>
    /// Finger number of the first of two simulated touches, by which the mouse wheel acts as a pinch gesture.
    /// The second has the next number.
    /// </summary>
    internal const int FirstWheelFinger = 1000;

    private const int MouseFinger = 0;
    private const float AxisPerPixel = 0.05f;

    private static readonly InputButtonStates Keys = new(Enum.GetValues<Key>().Length);
    private static readonly InputButtonStates Mouse = new(Enum.GetValues<MouseButton>().Length);
    private static readonly TouchTracker Fingers = new();
    private static Vector2? nextPointer;
    private static float nextWheel;
    private static float pendingPinch;
    private static string nextTyped = "";

    public static IReadOnlyList<Touch> Touches => Fingers.Touches;

    /// <summary>Position of the mouse pointer in screen pixels from the lower left corner; null without a mouse.</summary>
    public static Vector2? Pointer { get; private set; }

    public static Vector2 PointerMove { get; private set; }

    /// <summary>Rotation of the mouse wheel since the last frame, in notches; positive when turned away from the player.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Text typed since the last frame.</summary>
    public static string Typed { get; private set; } = "";

    public static Gyroscope Gyroscope { get; } = new();

    public static bool IsHeld(Key key) => Keys.IsHeld((int)key);

    /// <summary>Whether the key was pressed since the last frame. Also true each time a held key repeats.</summary>
    public static bool WasPressed(Key key) => Keys.WasPressed((int)key);

    public static bool WasReleased(Key key) => Keys.WasReleased((int)key);

    public static bool IsHeld(MouseButton button) => Mouse.IsHeld((int)button);

    public static bool WasPressed(MouseButton button) => Mouse.WasPressed((int)button);

    public static bool WasReleased(MouseButton button) => Mouse.WasReleased((int)button);

    /// <summary>
    /// Returns the movement since the last frame on the axis "Mouse X" or "Mouse Y",
    /// where 1 is 20 pixels, or "Mouse ScrollWheel", in notches; 0 for any other name.
    /// </summary>
    public static float Axis(string name) => name switch
    {
        "Mouse X" => PointerMove.X * AxisPerPixel,
        "Mouse Y" => PointerMove.Y * AxisPerPixel,
        "Mouse ScrollWheel" => Wheel,
        _ => 0f,
    };

    public static void Press(Key key) => Keys.Press((int)key);

    public static void Release(Key key) => Keys.Release((int)key);

    public static void Press(MouseButton button)
    {
        Mouse.Press((int)button);
        if (button == MouseButton.Left)
            Touch(MouseFinger, nextPointer ?? default, TouchPhase.Began);
    }

    public static void Release(MouseButton button)
    {
        Mouse.Release((int)button);
        if (button == MouseButton.Left)
            Touch(MouseFinger, nextPointer ?? default, TouchPhase.Ended);
    }

    public static void MovePointer(Vector2 position)
    {
        if (position == nextPointer)
            return;
        nextPointer = position;
        Touch(MouseFinger, position, TouchPhase.Moved);
    }

    public static void TurnWheel(float turns) => nextWheel += turns;

    public static void Type(string text) => nextTyped += text;

    /// <summary>
    /// Reports a touch event, which the game sees in the next frame. Finger 0 is the mouse; fingers on a touch screen count from 1. Moves
    /// of a finger that is not down are ignored.
    /// </summary>
    public static void Touch(int finger, Vector2 position, TouchPhase phase) => Fingers.Add(new Touch(finger, position, default, phase));

    internal static void Reset()
    {
        Keys.Reset();
        Mouse.Reset();
        Fingers.Reset();
        Pointer = null;
        nextPointer = null;
        PointerMove = default;
        Wheel = 0f;
        nextWheel = 0f;
        pendingPinch = 0f;
        (Typed, nextTyped) = ("", "");
    }

    internal static void BeginFrame()
    {
        Keys.BeginFrame();
        Mouse.BeginFrame();
        PointerMove = nextPointer - Pointer ?? default;
        Pointer = nextPointer;
        (Wheel, nextWheel) = (nextWheel, 0f);
        (Typed, nextTyped) = (nextTyped, "");
        pendingPinch += Wheel;
        if (pendingPinch != 0f && !Fingers.IsDown(FirstWheelFinger))
            EmulatePinch();
        Fingers.BeginFrame();
    }

    /// <summary>
    /// Translates the rotation of the mouse wheel into a pinch gesture: two simulated fingers around the pointer, which move apart when the
    /// wheel turns away from the player, and together when it turns back.
    /// </summary>
    private static void EmulatePinch()
    {
        const float near = 10f;
        const float perTurn = 50f;
        var far = near + perTurn * MathF.Abs(pendingPinch);
        var (from, to) = pendingPinch > 0f ? (near, far) : (far, near);
        pendingPinch = 0f;
        for (var side = -1; side <= 1; side += 2)
        {
            var finger = side < 0 ? FirstWheelFinger : FirstWheelFinger + 1;
            var centre = Pointer ?? default;
            Touch(finger, centre + new Vector2(side * from, 0f), TouchPhase.Began);
            Touch(finger, centre + new Vector2(side * to, 0f), TouchPhase.Moved);
            Touch(finger, centre + new Vector2(side * to, 0f), TouchPhase.Ended);
        }
    }
}
