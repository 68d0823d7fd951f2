namespace ContentBuilder;

/// <summary>The font files of the system; setup.sh installs those that the content names.</summary>
internal static class SystemFonts
{
    private const string Folder = "/usr/share/fonts";

    /// <summary>The path of a font file, or null when it is not installed.</summary>
    public static string? Find(string name) => Directory.EnumerateFiles(Folder, name, SearchOption.AllDirectories).FirstOrDefault();
}
