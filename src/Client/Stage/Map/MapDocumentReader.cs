using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>Something that stands on a floor: its template, the name that it gets, and its local placement.</summary>
public readonly record struct GroundThing(string path, string name, Vector3 pos, Vector3 rot, Vector3 scale);

/// <summary>
/// Reads the JSON document of a floor's map, in which every number is a text and every vector a list of one object. An entry that is
/// not like that is logged and left out.
/// </summary>
internal readonly struct MapDocumentReader(JsonNode? document)
{
    public List<GroundThing> ReadScenery() => ReadProps(CopyMapManager.strObjectsRoot);

    public List<GroundThing> ReadTiles() => ReadProps(CopyMapManager.strTerrainsRoot);

    /// <summary>The templates of all entries.</summary>
    public IEnumerable<string> TemplatePaths() => List(CopyMapManager.strObjectsRoot).Concat(List(CopyMapManager.strTerrainsRoot))
        .Select(entry => (entry as JsonObject)?["path"]?.Text()).OfType<string>();

    /// <summary>Where the camera stands, and the army that it looks at.</summary>
    public (GroundThing Camera, GroundThing Army)? Start() => List(CopyMapManager.strMainCamera) is { Count: > 0 } both
        ? Try(CopyMapManager.strMainCamera, () => (ReadProp(both[0]), ReadProp(both.ElementAtOrDefault(1))))
        : null;

    public (Vector3 Position, Vector3 Rotation, Color Color, float Intensity, float Bounce)? ReadLight() =>
        List(CopyMapManager.strDirectionalLight) is [{ } light, ..]
            ? Try(CopyMapManager.strDirectionalLight, () => (
                Vector(light, "position"), Vector(light, "rotation"), ColorOf(First(light, "color")),
                Number(light, "intensity"), Number(light, "bounceIntensity")))
            : null;

    public static GroundThing ReadProp(JsonNode? data) =>
        new("", "", Vector(data, "position"), Vector(data, "rotation"), Vector(data, "scale"));

    private static Color ColorOf(JsonNode parts) => new(Number(parts, "r"), Number(parts, "g"), Number(parts, "b"), Number(parts, "a"));

    private static JsonNode Member(JsonNode? data, string key) =>
        (data as JsonObject)?[key] ?? throw new FormatException($"\"{key}\" is missing.");

    private static JsonNode First(JsonNode? data, string key) =>
        (Member(data, key) as JsonArray)?.FirstOrDefault() ?? throw new FormatException($"\"{key}\" is no list.");

    private static Vector3 Vector(JsonNode? data, string key)
    {
        var parts = First(data, key);
        return new Vector3(Number(parts, "x"), Number(parts, "y"), Number(parts, "z"));
    }

    private static float Number(JsonNode data, string key) =>
        float.TryParse(Member(data, key).Text(), CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"\"{key}\" is no number.");

    private static T? Try<T>(string key, Func<T> read) where T : struct
    {
        try
        {
            return read();
        }
        catch (FormatException exception)
        {
            Log.Error($"An entry of \"{key}\" in the floor's map is damaged: {exception.Message}");
            return null;
        }
    }

    private JsonArray List(string key) => (document as JsonObject)?[key] as JsonArray ?? [];

    private List<GroundThing> ReadProps(string key)
    {
        var things = new List<GroundThing>();
        foreach (var entry in List(key).OfType<JsonObject>())
            if (entry["path"] is { } path && entry["config"] is { } config
                && Try(key, () => ReadProp(config) with { path = path.Text(), name = config["name"].Text() }) is { } thing)
                things.Add(thing);
        return things;
    }
}
