namespace ContentBuilder;

/// <summary>
/// A file that the build produces: an asset bundle in "res/", or a script, database or other file that the game reads directly.
/// </summary>
/// <param name="Name">The path by which the game finds it, such as "res/config.bundle" or "lua/Main.lua".</param>
/// <param name="Sources">The files that it is built from. It is rebuilt when one of them has changed.</param>
/// <param name="Make">Builds the content. Called on any thread.</param>
public sealed record BuildRule(string Name, IReadOnlyList<SourceFile> Sources, Func<byte[]> Make);
