using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// Reading members of server messages and settings. A peer may send a number as 5 or as "5": the lenient reads
/// go through the value's text. <see cref="Required"/> insists on presence and kind.
/// </summary>
public static class JsonReadExtensions
{
    private static readonly Dictionary<Type, Func<JsonNode, object>> Readers = new()
    {
        [typeof(bool)] = node => bool.Parse(node.Text()),
        [typeof(int)] = node => node.Int(),
        [typeof(long)] = node => long.Parse(node.Text(), CultureInfo.InvariantCulture),
        [typeof(float)] = node => float.Parse(node.Text(), NumberStyles.Float, CultureInfo.InvariantCulture),
        [typeof(string)] = node => node.Text(),
        [typeof(JsonNode)] = node => node,
    };

    /// <summary>A string as it is, 7.0 as "7", true as "True", null as "".</summary>
    public static string Text(this JsonNode? node) => node switch
    {
        null => "",
        JsonObject => "JSON object",
        JsonArray => "JSON array",
        _ => FormatValue(node.GetValue<object>()),
    };

    /// <exception cref="FormatException">The value's text is not a whole number.</exception>
    public static int Int(this JsonNode? node) =>
        node is JsonValue value && value.TryGetValue(out int number) ? number : int.Parse(node.Text(), CultureInfo.InvariantCulture);

    /// <summary>The member's value, parsed from its text; the type's default when the member is missing or null.</summary>
    /// <exception cref="FormatException">The value's text does not parse as the type.</exception>
    public static T? Read<T>(this JsonObject data, string key) =>
        data[key] is { } value && Readers.TryGetValue(typeof(T), out var read) ? (T)read(value) : default;

    /// <summary>A member that must be there, though it may be null.</summary>
    public static JsonNode? Member(this JsonObject data, string key) =>
        data.TryGetPropertyValue(key, out var value) ? value : throw new KeyNotFoundException($"The member \"{key}\" is missing.");

    /// <summary>The value of a member that must be there and be of exactly this JSON kind.</summary>
    public static T Required<T>(this JsonObject data, string key)
    {
        var value = data[key] ?? throw new KeyNotFoundException($"The member \"{key}\" is missing.");
        // What comes from the scripts holds every number as a double, also a whole one.
        if (value is not T and JsonValue plain && !plain.TryGetValue(out JsonElement _) && plain.TryGetValue(out double _))
            return value.Deserialize<T>()!;
        return value is T tree ? tree : value.GetValue<T>();
    }

    private static string FormatValue(object value) => value switch
    {
        JsonElement { ValueKind: JsonValueKind.Number } number => number.TryGetInt64(out var whole)
            ? whole.ToString(CultureInfo.InvariantCulture)
            : number.GetDouble().ToString(CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };
}
