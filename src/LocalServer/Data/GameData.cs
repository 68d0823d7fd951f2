using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Floors;

namespace LocalServer;

/// <summary>The sample game's data files for the server. They are read anew each time, so that they can be edited while it runs.</summary>
internal static class GameData
{
    private static readonly JsonDocumentOptions WithComments = new() { CommentHandling = JsonCommentHandling.Skip };

    public static FloorPlan[] Floors() =>
    [
        .. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "server", "floors"), "*.floor").Order()
            .Select(file => FloorPlan.Read(Path.GetFileNameWithoutExtension(file), DataNode.Parse(file, File.ReadAllBytes(file)))),
    ];

    public static JsonObject Read(string name) =>
        JsonNode.Parse(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server", $"{name}.json")), null, WithComments)!.AsObject();
}
