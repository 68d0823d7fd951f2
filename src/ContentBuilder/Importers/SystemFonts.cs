namespace ContentBuilder;

/// <summary>The installed font files of the system; setup.sh installs those that the content uses.</summary>
internal static class SystemFonts
{
    private const string Folder = "/usr/share/fonts";

    /// <summary>The path of a font file, or null if it is not installed.</summary>
    public static string? Find(string fileName) => Directory.EnumerateFiles(Folder, fileName, SearchOption.AllDirectories).FirstOrDefault();
}
