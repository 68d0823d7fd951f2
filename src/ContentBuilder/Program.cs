using System.Diagnostics;
using ContentBuilder;
using Engine;

// Builds the game's package and an update for it: dotnet ContentBuilder.dll CONTENT-FOLDER OUTPUT-FOLDER
if (args is not [var content, var output])
{
    Console.Error.WriteLine("usage: ContentBuilder CONTENT-FOLDER OUTPUT-FOLDER");
    return 2;
}
Log.Enabled = false; // The builder reports the engine's errors itself, with the file and line of their source.
var key = UpdateSigner.KeyFileIn(output);
var hadKey = File.Exists(key);
try
{
    var clock = Stopwatch.StartNew();
    if (ContentBuild.RunWithUpdate(content, output))
        Console.WriteLine($"Built the game's content in {clock.Elapsed.TotalSeconds:0.0} s.");
    return 0;
}
catch (InvalidContentException errors)
{
    Console.Error.WriteLine(errors.Message);
    return 1;
}
finally
{
    if (!hadKey && File.Exists(key))
        Console.WriteLine($"Created the key {key}. Keep it if you publish this game: installed games only accept updates signed with it.");
}
