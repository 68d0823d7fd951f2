namespace Engine;

/// <summary>Locations of the running program's files. Set before the game starts.</summary>
public static class GameFolders
{
    /// <summary>Folder for everything that the game writes. It is kept between runs.</summary>
    public static string Data { get; set; } = "";

    /// <summary>Path of the installed package, a zip file.</summary>
    public static string Package { get; set; } = "";

    /// <summary>Path of the zip file with additional content; empty if there is none.</summary>
    public static string Expansion { get; set; } = "";

    /// <summary>Path of the content folder inside the package, to be read by <see cref="ZipFileReader.ReadFile"/>.</summary>
    public static string PackagedContent => $"jar:file://{Package}!/assets";
}
