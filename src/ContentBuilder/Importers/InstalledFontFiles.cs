namespace ContentBuilder;

/// <summary>The installed font files of the system; setup.sh installs those that the content uses.</summary>
internal static class InstalledFontFiles
{
    private const string Folder = "/usr/share/fonts";

    /// <summary>Returns the full path of an installed font file, or null if no file of this name is installed.</summary>
    public static string? Find(string fileName) => Directory.EnumerateFiles(Folder, fileName, SearchOption.AllDirectories).FirstOrDefault();
}
