namespace Engine;

/// <summary>The game's area on the screen. The window updates the size, in pixels, and applies the other settings.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1280;

    public static int Height { get; set; } = 720;

    /// <summary>Target frame rate of the window, in frames per second.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>
    /// Whether the window runs more frames than <see cref="FrameRate"/>. Set while the player waits for work that is spread over frames.
    /// </summary>
    public static bool BoostsFrameRate { get; set; }

    /// <summary>Whether the screen stays on while the game runs.</summary>
    public static bool PreventsSleep { get; set; }

    /// <summary>Level of detail of the scene, from 1 for slow devices to 5.</summary>
    public static int Quality { get; set; } = 5;
}
