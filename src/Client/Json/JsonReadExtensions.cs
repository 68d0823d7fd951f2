using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// Reads members of server messages and settings. Peers may send a number as 5 or as "5", so most methods parse the value's text;
/// <see cref="Required"/> checks presence and type.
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

    /// <summary>
    /// Returns a JSON value as text: strings unchanged, 7.0 as "7", true as "True" and null as "". Objects and arrays only give the words
    /// "JSON object" and "JSON array".
    /// </summary>
    public static string Text(this JsonNode? node) => node switch
    {
        null => "",
        JsonObject => "JSON object",
        JsonArray => "JSON array",
        _ => FormatValue(node.GetValue<object>()),
    };

    /// <exception cref="FormatException">The value is not an integer.</exception>
    public static int Int(this JsonNode? node) =>
        node is JsonValue value && value.TryGetValue(out int number) ? number : int.Parse(node.Text(), CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns a member's value as <typeparamref name="T"/>, parsed from text if necessary. A missing or null member, or an unsupported
    /// type, gives the default value.
    /// </summary>
    /// <exception cref="FormatException">The value cannot be parsed as this type.</exception>
    public static T? Read<T>(this JsonObject data, string key) =>
        data[key] is { } value && Readers.TryGetValue(typeof(T), out var read) ? (T)read(value) : default;

    /// <summary>Returns a member of the object, which may be null. Throws if the object has no such member.</summary>
    public static JsonNode? Member(this JsonObject data, string key) =>
        data.TryGetPropertyValue(key, out var value) ? value : throw new KeyNotFoundException($"The member \"{key}\" is missing.");

    /// <summary>
    /// Returns the value of a member. Throws if the member is missing, null or of another JSON type than <typeparamref name="T"/>.
    /// </summary>
    public static T Required<T>(this JsonObject data, string key)
    {
        var value = data[key] ?? throw new KeyNotFoundException($"The member \"{key}\" is missing.");
        // Values from scripts store every number as a double, including integers.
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
