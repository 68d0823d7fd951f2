namespace ContentBuilder;

/// <summary>
/// How to build one file of the package: an asset bundle in "res/", or a script, database or other file that the game reads directly.
/// </summary>
/// <param name="Name">The path by which the game finds the file, such as "res/config.bundle" or "lua/Main.lua".</param>
/// <param name="Sources">The sources of the file. It is rebuilt when one of them has changed.</param>
/// <param name="Make">Builds the file's content. Called on any thread.</param>
public sealed record BuildRule(string Name, IReadOnlyList<SourceFile> Sources, Func<byte[]> Make);
