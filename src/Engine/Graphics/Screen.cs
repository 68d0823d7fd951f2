namespace Engine;

/// <summary>The game's area on the screen. The window updates the size, in pixels, and applies the other settings.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1280;

    public static int Height { get; set; } = 720;

    /// <summary>Maximum number of frames per second at which the window runs the game; 0 for no limit.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>
    /// Whether the window may run more frames per second than <see cref="FrameRate"/>. Set while the player waits for work that is spread
    /// over frames, so that it ends sooner.
    /// </summary>
    public static bool BoostsFrameRate { get; set; }

    /// <summary>Request to keep the screen on while the game runs. The desktop window ignores it.</summary>
    public static bool PreventsSleep { get; set; }

    /// <summary>Level of detail of the scene, from 1 for slow devices to 5.</summary>
    public static int Quality { get; set; } = 5;
}
