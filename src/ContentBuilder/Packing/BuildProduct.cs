namespace ContentBuilder;

/// <summary>
/// One file of the game's resource set: an asset bundle below "res/", or a script, a database or any other file that is read as it is.
/// </summary>
/// <param name="Name">The name by which the game finds it, "res/config.bundle" or "lua/Main.lua".</param>
/// <param name="Sources">What it is made from. It is made again when one of them has changed.</param>
/// <param name="Make">Gives the content. It runs on any thread.</param>
public sealed record BuildProduct(string Name, IReadOnlyList<SourceFile> Sources, Func<byte[]> Make);
