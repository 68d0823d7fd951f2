using System.Text.Json.Nodes;

namespace LocalServer;

internal static class JsonParts
{
    /// <summary>A new object with copies of these members, as far as there are any.</summary>
    public static JsonObject Pick(this JsonObject source, params string[] names) =>
        new(names.Where(source.ContainsKey).Select(name => KeyValuePair.Create(name, source[name]?.DeepClone())));
}
