namespace Engine;

/// <summary>The size of what is drawn to, in pixels. The window keeps it up to date.</summary>
public static class Screen
{
    public static int Width { get; set; } = 1280;

    public static int Height { get; set; } = 720;

    public static float Aspect => (float)Width / Height;
}
