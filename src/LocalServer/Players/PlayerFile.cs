using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>Where a player's belongings are kept: a file, and a good copy beside it for the day on which that is damaged.</summary>
internal sealed class PlayerFile(string path)
{
    private static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    private readonly string copy = path + ".good";
    private DateTime written;

    /// <summary>Somebody else has written it: the server of a second game on this machine.</summary>
    public bool HasChanged => File.GetLastWriteTimeUtc(path) != written;

    /// <summary>Null when nothing is left to go on with. A damaged file is put aside, never overwritten.</summary>
    /// <param name="form">Has each part of a player as it should be: a list, an object or a number.</param>
    public JsonObject? Read(JsonObject form) => Read(path, form) ?? Read(copy, form);

    public void Write(JsonObject parts)
    {
        var bytes = JsonSerializer.SerializeToUtf8Bytes(parts);
        SafeFile.Write(path, bytes);
        written = File.GetLastWriteTimeUtc(path);
        SafeFile.Write(copy, bytes);
    }

    private static JsonObject? Read(string file, JsonObject form)
    {
        if (!File.Exists(file))
            return null;
        if (Parse(file) is { } parts && parts.ContainsKey("role") && parts.All(part => Fits(part.Value, form[part.Key])))
            return parts;
        var aside = $"{file}.damaged-{DateTime.UtcNow.Ticks}";
        File.Move(file, aside);
        Log.Error($"A player's file is damaged. It is kept as \"{aside}\".");
        return null;
    }

    private static JsonObject? Parse(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllBytes(file), null, Strict) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static bool Fits(JsonNode? part, JsonNode? form) => form switch
    {
        JsonArray => part is JsonArray,
        JsonObject => part is JsonObject,
        _ => true,
    };
}
