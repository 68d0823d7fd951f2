using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;

namespace GameHost;

/// <summary>JSON texts and their trees.</summary>
public static class JsonText
{
    private static readonly JsonSerializerOptions Compact = new() { Encoder = MinimalJsonEncoder.Instance };
    private static readonly JsonDocumentOptions UniqueKeys = new() { AllowDuplicateProperties = false };

    /// <inheritdoc cref="Parse(ReadOnlySpan{byte})"/>
    public static JsonNode? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <summary>Keys keep their order; a repeated key takes the last value and the first place.</summary>
    /// <exception cref="JsonException">The text is not JSON.</exception>
    public static JsonNode? Parse(ReadOnlySpan<byte> utf8)
    {
        try
        {
            return ParseElement(utf8, UniqueKeys).ToNode();
        }
        catch (JsonException)
        {
            // A repeated key, with which .NET's trees would fail later on; or no JSON, and then this fails as well.
            return WithUniqueKeys(ParseElement(utf8));
        }
    }

    /// <summary>For long texts of programs, which repeat no keys: looking for such takes as long as the parsing itself.</summary>
    /// <exception cref="JsonException">The text is not JSON.</exception>
    public static JsonElement ParseElement(ReadOnlySpan<byte> utf8, JsonDocumentOptions options = default) =>
        Utf8.IsValid(utf8) ? JsonElement.Parse(utf8, options) : throw new JsonException("The text is not valid UTF-8.");

    /// <summary>A tree to read and change. It is made as it is walked through; null stands for JSON's null and for nothing.</summary>
    public static JsonNode? ToNode(this JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => JsonObject.Create(element),
        JsonValueKind.Array => JsonArray.Create(element),
        JsonValueKind.Undefined => null,
        _ => JsonValue.Create(element),
    };

    /// <summary>Without white space, and with every character as it is where JSON allows it.</summary>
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
