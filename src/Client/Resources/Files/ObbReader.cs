using Engine;

namespace ResManager;

/// <summary>Reads the expansion archive. It is only there when the platform names one.</summary>
public sealed class ObbReader() : ArchiveReader(ResourceLoad.GetObbResPath()!)
{
    private static readonly PerGame<ObbReader> Current = new(() => new ObbReader());

    public static ObbReader Instance => Current.Value;

    public override string AssetsPath { get; } = ResourceLoad.GetObbResPath()!.Replace('\\', '/');

    /// <summary>A path that does not begin with the archive's own means nothing here.</summary>
    public override string? PathTransform(string path) =>
        path.StartsWith(AssetsPath + "/", StringComparison.Ordinal) ? path[(AssetsPath.Length + 1)..] : null;
}
