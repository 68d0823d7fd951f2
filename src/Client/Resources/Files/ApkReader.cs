using Engine;

namespace ResManager;

/// <summary>Reads the installed package. Its content lies below the entry "assets/"; what else it holds cannot be read.</summary>
public sealed class ApkReader() : ArchiveReader(GameFolders.Package)
{
    private static readonly PerGame<ApkReader> Current = new(() => new ApkReader());

    public static ApkReader Instance => Current.Value;

    public override string AssetsPath { get; } = GameFolders.Package + "/assets";

    /// <summary>A relative path is one below the content.</summary>
    public override string PathTransform(string path) => path.StartsWith(GameFolders.PackagedContent, StringComparison.Ordinal)
        ? "assets" + path[GameFolders.PackagedContent.Length..]
        : "assets/" + path;
}
