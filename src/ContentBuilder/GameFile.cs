namespace ContentBuilder;

/// <summary>A finished file of the installed package.</summary>
/// <param name="Path">The path below the package's "assets/". What the game looks up by name is below "pkg/".</param>
/// <param name="Content">Its bytes.</param>
internal sealed record GameFile(string Path, byte[] Content);
