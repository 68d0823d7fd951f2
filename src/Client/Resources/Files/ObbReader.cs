using Engine;

namespace ResManager;

/// <summary>Reads the expansion archive. Use it only if the platform reports one.</summary>
public sealed class ObbReader() : ArchiveReader(ResourceLoad.GetObbResPath()!)
{
    private static readonly PerGame<ObbReader> Current = new(() => new ObbReader());

    public static ObbReader Instance => Current.Value;

    public override string AssetsPath { get; } = ResourceLoad.GetObbResPath()!.Replace('\\', '/');

    /// <summary>Null for a path outside the archive.</summary>
    public override string? PathTransform(string path) =>
        path.StartsWith(AssetsPath + "/", StringComparison.Ordinal) ? path[(AssetsPath.Length + 1)..] : null;
}
