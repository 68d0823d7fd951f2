namespace Engine;

/// <summary>Where the running program finds and keeps its files. Set before the game starts.</summary>
public static class GameFolders
{
    /// <summary>The folder the game may write to; it outlives the run.</summary>
    public static string Data { get; set; } = "";

    /// <summary>The installed package, a zip file.</summary>
    public static string Package { get; set; } = "";

    /// <summary>More content that came beside the package, a zip file too; empty when there is none.</summary>
    public static string Expansion { get; set; } = "";

    /// <summary>The content inside the package, written as a path.</summary>
    public static string PackagedContent => $"jar:file://{Package}!/assets";
}
