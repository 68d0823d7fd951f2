using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;

namespace GameHost;

/// <summary>Parses and writes JSON text.</summary>
public static class JsonText
{
    private static readonly JsonSerializerOptions Compact = new() { Encoder = MinimalJsonStringEscaper.Instance };
    private static readonly JsonDocumentOptions UniqueKeys = new() { AllowDuplicateProperties = false };

    /// <summary>Parses JSON text. Members keep their order; a duplicate member keeps its first position and its last value.</summary>
    /// <exception cref="JsonException">The text is not valid JSON.</exception>
    public static JsonNode? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Parses JSON text in UTF-8. Members keep their order; a duplicate member keeps its first position and its last value.
    /// </summary>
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

    /// <summary>
    /// Parses JSON into a read-only element, in half the time of <see cref="Parse(string)"/>, because duplicate members are not merged. For
    /// long machine-generated text.
    /// </summary>
    /// <exception cref="JsonException">The text is not valid JSON.</exception>
    public static JsonElement ParseElement(ReadOnlySpan<byte> utf8, JsonDocumentOptions options = default) =>
        Utf8.IsValid(utf8) ? JsonElement.Parse(utf8, options) : throw new JsonException("The text is not valid UTF-8.");

    /// <summary>
    /// Converts a read-only JSON element to a node that can be edited. Its children are only converted when they are first read. JSON null
    /// and an undefined element become null.
    /// </summary>
    public static JsonNode? ToNode(this JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => JsonObject.Create(element),
        JsonValueKind.Array => JsonArray.Create(element),
        JsonValueKind.Undefined => null,
        _ => JsonValue.Create(element),
    };

    /// <summary>Returns a JSON node as compact text, in which only those characters are escaped that JSON requires.</summary>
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
