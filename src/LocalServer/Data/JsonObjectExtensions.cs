using System.Text.Json.Nodes;

namespace LocalServer;

internal static class JsonObjectExtensions
{
    /// <summary>A new object with copies of these members, as far as there are any.</summary>
    public static JsonObject CopyMembers(this JsonObject source, params string[] names) =>
        new(names.Where(source.ContainsKey).Select(name => KeyValuePair.Create(name, source[name]?.DeepClone())));

    /// <summary>A parameter of a request as a whole number.</summary>
    /// <exception cref="RequestRejectedException">It is missing or something else.</exception>
    public static int ToInt(this JsonNode? parameter) =>
        parameter is JsonValue value && value.TryGetValue(out int number) ? number : throw RequestRejectedException.NotPossible;
}
