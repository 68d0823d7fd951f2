using System.Numerics;

namespace Engine;

/// <summary>What the player's hands did since the last frame. The window reports it before each frame; tests write it themselves.</summary>
public static class Input
{
    public static List<Touch> Touches { get; } = [];

    /// <summary>Where the mouse is, in screen pixels from the lower left; null without one.</summary>
    public static Vector2? Pointer { get; set; }

    /// <summary>Turns of the mouse wheel, up positive.</summary>
    public static float Wheel { get; set; }

    public static string Typed { get; set; } = "";

    /// <summary>Keys that went down, and again while they are held, as often as they repeat.</summary>
    public static HashSet<Key> Pressed { get; } = [];

    public static HashSet<Key> Released { get; } = [];

    public static void Clear()
    {
        Touches.Clear();
        Pointer = null;
        Wheel = 0f;
        Typed = "";
        Pressed.Clear();
        Released.Clear();
    }
}
