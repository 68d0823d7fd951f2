namespace Engine;

/// <summary>The text that programs hand to each other.</summary>
public static class Clipboard
{
    private static string own = "";

    /// <summary>The window puts the system's clipboard here; without one the game keeps its text to itself.</summary>
    public static (Func<string> Read, Action<string> Write)? SystemClipboard { private get; set; }

    public static string Text
    {
        get => SystemClipboard?.Read() ?? own;
        set
        {
            own = value;
            SystemClipboard?.Write(value);
        }
    }
}
