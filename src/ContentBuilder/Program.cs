using System.Diagnostics;
using ContentBuilder;

// Makes the game's package, and from the folder "update" in the content what the update server offers for it:
// dotnet ContentBuilder.dll CONTENT-FOLDER OUTPUT-FOLDER
if (args is not [var content, var output])
{
    Console.Error.WriteLine("usage: ContentBuilder CONTENT-FOLDER OUTPUT-FOLDER");
    return 2;
}
try
{
    var clock = Stopwatch.StartNew();
    var package = new ContentBuild(content, output);
    var update = new ContentBuild($"{content}/update", $"{output}/update", package);
    if (package.Run() | update.Run())
        Console.WriteLine($"Built the game's content in {clock.Elapsed.TotalSeconds:0.0} s.");
    return 0;
}
catch (FaultyContentException faults)
{
    Console.Error.WriteLine(faults.Message);
    return 1;
}
