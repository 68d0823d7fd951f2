namespace Engine;

/// <summary>The clipboard for copying text within and between programs.</summary>
public static class Clipboard
{
    private static string own = "";

    /// <summary>Access to the system's clipboard, set by the window. Without it, text is only copied within the game.</summary>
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
