namespace Engine;

/// <summary>The clipboard for copying text within and between programs.</summary>
public static class Clipboard
{
    private static string own = "";

    /// <summary>
    /// Functions that read and write the operating system's clipboard, set by the window. If null, text can only be copied within the game.
    /// </summary>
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
