namespace ContentBuilder;

/// <summary>A finished file of the build.</summary>
/// <param name="Folder">
/// The folder in the package's "assets": "pkg" for resources that the game looks up by name, "scenes" for scenes.
/// </param>
/// <param name="Name">The path in that folder, such as "res/config.bundle".</param>
/// <param name="Content">Its bytes.</param>
internal sealed record BuiltPackageFile(string Folder, string Name, byte[] Content)
{
    public const string Resources = "pkg";

    /// <summary>Whether the file is part of the installed game. False for files that only the servers have.</summary>
    public bool IsInstalled { get; init; } = true;

    public bool IsBundle => Name.EndsWith(Engine.AssetBundle.Extension, StringComparison.Ordinal);
}
