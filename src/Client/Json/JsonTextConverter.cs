using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;

namespace GameHost;

/// <summary>Parses and writes JSON text.</summary>
public static class JsonTextConverter
{
    private static readonly JsonSerializerOptions Compact = new() { Encoder = MinimalJsonEncoder.Instance };
    private static readonly JsonDocumentOptions UniqueKeys = new() { AllowDuplicateProperties = false };

    /// <inheritdoc cref="Parse(ReadOnlySpan{byte})"/>
    public static JsonNode? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <summary>Parses JSON. Keys keep their order; a duplicate key keeps its first position and its last value.</summary>
    /// <exception cref="JsonException">The text is not valid JSON.</exception>
    public static JsonNode? Parse(ReadOnlySpan<byte> utf8)
    {
        try
        {
            return ParseElement(utf8, UniqueKeys).ToNode();
        }
        catch (JsonException)
        {
            // Either a duplicate key, which would make .NET's JsonObject throw later, or invalid JSON, which throws here again.
            return WithUniqueKeys(ParseElement(utf8));
        }
    }

    /// <summary>Parses JSON without handling duplicate keys, which takes half the time. For long machine-generated text.</summary>
    /// <exception cref="JsonException">The text is not valid JSON.</exception>
    public static JsonElement ParseElement(ReadOnlySpan<byte> utf8, JsonDocumentOptions options = default) =>
        Utf8.IsValid(utf8) ? JsonElement.Parse(utf8, options) : throw new JsonException("The text is not valid UTF-8.");

    /// <summary>Creates an editable tree whose nodes are built on first access. JSON null and undefined elements become null.</summary>
    public static JsonNode? ToNode(this JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => JsonObject.Create(element),
        JsonValueKind.Array => JsonArray.Create(element),
        JsonValueKind.Undefined => null,
        _ => JsonValue.Create(element),
    };

    /// <summary>Writes compact JSON that escapes only the characters that JSON requires.</summary>
    public static string Write(JsonNode? node) => node?.ToJsonString(Compact) ?? "null";

    private static JsonNode? WithUniqueKeys(JsonElement element)
    {
        if (element.ValueKind == JsonValueKind.Array)
            return new JsonArray([.. element.EnumerateArray().Select(WithUniqueKeys)]);
        if (element.ValueKind != JsonValueKind.Object)
            return element.ToNode();
        var result = new JsonObject();
        foreach (var member in element.EnumerateObject())
            result[member.Name] = WithUniqueKeys(member.Value);
        return result;
    }
}
