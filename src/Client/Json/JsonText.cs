using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;

namespace GameHost;

/// <summary>
/// JSON texts and their trees. Texts from outside are parsed here and not by <see cref="JsonNode.Parse(string, JsonNodeOptions?, JsonDocumentOptions)"/>,
/// which finds a repeated key or a broken character only when somebody first reads it, far from the sender.
/// </summary>
public static class JsonText
{
    private static readonly JsonSerializerOptions Compact = new() { Encoder = RawTextEncoder.Instance };

    public static JsonNode? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <summary>Keys keep their order; a repeated key takes the last value and the first place.</summary>
    /// <exception cref="JsonException">The text is not JSON.</exception>
    public static JsonNode? Parse(ReadOnlySpan<byte> utf8)
    {
        if (!Utf8.IsValid(utf8))
            throw new JsonException("The text is not valid UTF-8.");
        return TreeOf(JsonElement.Parse(utf8));
    }

    /// <summary>Without white space, and with every character as it is where JSON allows it.</summary>
    public static string Write(JsonNode? node) => node?.ToJsonString(Compact) ?? "null";

    private static JsonNode? TreeOf(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => ObjectOf(element),
        JsonValueKind.Array => new JsonArray([.. element.EnumerateArray().Select(TreeOf)]),
        JsonValueKind.String => JsonValue.Create(element.GetString()),
        JsonValueKind.Null => null,
        _ => JsonValue.Create(element),
    };

    private static JsonObject ObjectOf(JsonElement element)
    {
        var result = new JsonObject();
        foreach (var member in element.EnumerateObject())
            result[member.Name] = TreeOf(member.Value);
        return result;
    }
}
