using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Floors;

namespace LocalServer;

/// <summary>Reads the server's data files. Nothing is cached, so the files can be edited while the server runs.</summary>
internal static class ServerDataFileReader
{
    private static readonly JsonDocumentOptions WithComments = new() { CommentHandling = JsonCommentHandling.Skip };

    public static DungeonNodeAndDutyDefinitions[] ReadFloors() =>
    [
        .. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "server", "floors"), "*.floor").Order()
            .Select(file => DungeonNodeAndDutyDefinitions.Read(
                Path.GetFileNameWithoutExtension(file), DataFileNode.Parse(file, File.ReadAllBytes(file)))),
    ];

    public static JsonObject Read(string name) =>
        JsonNode.Parse(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server", $"{name}.json")), null, WithComments)!.AsObject();
}
