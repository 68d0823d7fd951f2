using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Reads record values from a JSON object of a server message.</summary>
public sealed class JsonRecordFieldSource(JsonObject data) : IRecordFieldSource
{
    public string? Text(string key, int element = -1)
    {
        if (!data.TryGetPropertyValue(key, out var value))
            return null;
        if (element < 0)
            return value.Text();
        return value is JsonArray list && element < list.Count ? list[element].Text() : null;
    }
}
