using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Floors;

namespace LocalServer;

/// <summary>Reads the server's data files. Nothing is cached, so the files can be edited while the server runs.</summary>
internal static class ServerDataFileReader
{
    private static readonly JsonDocumentOptions Format = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public static DungeonNodeAndDutyDefinitions[] ReadFloors() =>
    [
        .. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "server", "floors"), "*.floor").Order()
            .Select(file => DungeonNodeAndDutyDefinitions.Read(
                Path.GetFileNameWithoutExtension(file), DataFileNode.Parse(file, Utf8FileReader.Read(file)))),
    ];

    public static JsonObject Read(string name) =>
        JsonNode.Parse(Utf8FileReader.Read(Path.Combine(AppContext.BaseDirectory, "server", $"{name}.json")), null, Format)!.AsObject();
}
