using System.Text.Json.Nodes;

namespace LocalServer;

internal static class JsonObjectExtensions
{
    /// <summary>Creates an object with copies of the named members. Names that the source lacks are skipped.</summary>
    public static JsonObject CopyMembers(this JsonObject source, params string[] names) =>
        new(names.Where(source.ContainsKey).Select(name => KeyValuePair.Create(name, source[name]?.DeepClone())));

    /// <summary>
    /// Adds copies of the members that the target lacks, also within objects that both have. All values of the target stay, such as lists.
    /// </summary>
    public static void AddMissingMembers(this JsonObject target, JsonObject defaults)
    {
        foreach (var (name, value) in defaults)
        {
            if (!target.TryGetPropertyValue(name, out var existing))
                target[name] = value?.DeepClone();
            else if (existing is JsonObject group && value is JsonObject groupDefaults)
                group.AddMissingMembers(groupDefaults);
        }
    }

    /// <summary>Returns a request's parameter as an integer.</summary>
    /// <exception cref="RequestRejectedException">The parameter is missing or not an integer.</exception>
    public static int ToInt(this JsonNode? parameter) =>
        parameter is JsonValue value && value.TryGetValue(out int number) ? number : throw RequestRejectedException.NotPossible;
}
