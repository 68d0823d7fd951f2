using System.Text.Json.Nodes;

namespace LocalServer;

internal static class JsonParts
{
    /// <summary>A new object with copies of these members.</summary>
    public static JsonObject Pick(this JsonObject source, params string[] names) =>
        new(names.Select(name => KeyValuePair.Create(name, source[name]?.DeepClone())));
}
