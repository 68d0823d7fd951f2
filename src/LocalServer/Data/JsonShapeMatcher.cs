using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>Compares JSON with an example of its shape. "keptplayer.json" explains the format of the example.</summary>
/// <remarks>The content builder's NewPlayerCheck reads the same format.</remarks>
internal static class JsonShapeMatcher
{
    private const char Optional = '?';

    public static bool Matches(this JsonNode? node, JsonNode shape) => shape switch
    {
        JsonObject members => node is JsonObject given && members.All(member => HasMember(given, member.Key, member.Value!)),
        JsonArray example => node is JsonArray list && list.All(entry => entry.Matches(example[0]!)),
        _ => node is JsonValue && node.GetValueKind() == shape.GetValueKind() && (!IsWhole(shape) || IsWhole(node)),
    };

    private static bool HasMember(JsonObject given, string name, JsonNode shape) =>
        given.TryGetPropertyValue(name.TrimEnd(Optional), out var member) ? member.Matches(shape) : name.EndsWith(Optional);

    private static bool IsWhole(JsonNode value) => value.GetValueKind() == JsonValueKind.Number && value.AsValue().TryGetValue(out int _);
}
