using Engine;

namespace ResManager;

/// <summary>Reads the installed package. Only entries below "assets/" can be read.</summary>
public sealed class ApkReader() : ArchiveReader(GameFolders.Package)
{
    private static readonly PerGame<ApkReader> Current = new(() => new ApkReader());

    public static ApkReader Instance => Current.Value;

    public override string AssetsPath { get; } = GameFolders.Package + "/assets";

    /// <summary>Relative paths start at "assets/".</summary>
    public override string PathTransform(string path) => path.StartsWith(GameFolders.PackagedContent, StringComparison.Ordinal)
        ? "assets" + path[GameFolders.PackagedContent.Length..]
        : "assets/" + path;
}
