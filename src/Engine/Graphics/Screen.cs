namespace Engine;

/// <summary>What is drawn to. The window keeps the size, in pixels, up to date, and heeds what the game wishes.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1280;

    public static int Height { get; set; } = 720;

    /// <summary>Frames per second that the window aims at.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>Work that is spread over frames keeps the player waiting: the window runs more of them than it aims at otherwise.</summary>
    public static bool BoostsFrameRate { get; set; }

    /// <summary>The screen neither dims nor sleeps while the game runs.</summary>
    public static bool PreventsSleep { get; set; }

    /// <summary>How richly the scene is drawn: 1 for weak devices to 5.</summary>
    public static int Quality { get; set; } = 5;
}
