/*
 * Turns a floor's parsed map document into typed values. ReadScenery, ReadTiles, Start and
 * ReadLight fetch a top-level array through List and convert its elements inside ReadOrSkip.
 * Vector, Number and ColorOf extract the values, and a missing or wrong one throws a
 * FormatException. ReadOrSkip turns that into a log line and null, so one bad prop does not stop
 * the others.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>
/// Reads the JSON document of a floor's map, in which every number is a string and every vector an array with one object. Malformed entries
/// are logged and skipped.
/// </summary>
internal readonly struct DungeonFloorMapReader(JsonNode? document)
{
    public List<GroundThing> ReadScenery() => ReadProps(CopyMapManager.strObjectsRoot);

    public List<GroundThing> ReadTiles() => ReadProps(CopyMapManager.strTerrainsRoot);

    /// <summary>Returns the template paths of all scenery and ground tiles on the map. A path can occur several times.</summary>
    public IEnumerable<string> TemplatePaths() => List(CopyMapManager.strObjectsRoot).Concat(List(CopyMapManager.strTerrainsRoot))
        .Select(entry => (entry as JsonObject)?["path"]?.Text()).OfType<string>();

    /// <summary>Where the camera and the army start.</summary>
    public (GroundThing Camera, GroundThing Army)? Start() => List(CopyMapManager.strMainCamera) is { Count: > 0 } both
        ? ReadOrSkip(CopyMapManager.strMainCamera, () => (ReadProp(both[0]), ReadProp(both.ElementAtOrDefault(1))))
        : null;

    /// <summary>
    /// Uses only the first element. An absent or empty list, or a null first element, gives null
    /// without a log; one bad field drops the whole light.
    /// </summary>
    public (Vector3 Position, Vector3 Rotation, Color Color, float Intensity, float Bounce)? ReadLight() =>
        List(CopyMapManager.strDirectionalLight) is [{ } light, ..]
            ? ReadOrSkip(CopyMapManager.strDirectionalLight, () => (
                Vector(light, "position"), Vector(light, "rotation"), ColorOf(First(light, "color")),
                Number(light, "intensity"), Number(light, "bounceIntensity")))
            : null;

    /// <summary>
    /// Throws a FormatException on null or incomplete data, so a caller that wants to skip such
    /// data must wrap the call as ReadOrSkip does.
    /// </summary>
    public static GroundThing ReadProp(JsonNode? data) =>
        new("", "", Vector(data, "position"), Vector(data, "rotation"), Vector(data, "scale"));

    private static Color ColorOf(JsonNode parts) => new(Number(parts, "r"), Number(parts, "g"), Number(parts, "b"), Number(parts, "a"));

    private static JsonNode Member(JsonNode? data, string key) =>
        (data as JsonObject)?[key] ?? throw new FormatException($"\"{key}\" is missing.");

    private static JsonNode First(JsonNode? data, string key) =>
        (Member(data, key) as JsonArray)?.FirstOrDefault() ?? throw new FormatException($"\"{key}\" is not a list, or it is empty.");

    private static Vector3 Vector(JsonNode? data, string key)
    {
        var parts = First(data, key);
        return new Vector3(Number(parts, "x"), Number(parts, "y"), Number(parts, "z"));
    }

    /// <summary>
    /// The invariant culture reads "1.5" alike under every system locale. The finite check rejects
    /// texts that parse but give no usable number, such as "NaN".
    /// </summary>
    private static float Number(JsonNode data, string key) =>
        float.TryParse(Member(data, key).Text(), CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"\"{key}\" is not a number.");

    /// <summary>
    /// Takes a delegate so that the reading happens inside the try. Exceptions other than
    /// FormatException pass through.
    /// </summary>
    private static T? ReadOrSkip<T>(string key, Func<T> read) where T : struct
    {
        try
        {
            return read();
        }
        catch (FormatException exception)
        {
            Log.Error($"Skipped an invalid entry of \"{key}\" in the floor's map: {exception.Message}");
            return null;
        }
    }

    private JsonArray List(string key) => (document as JsonObject)?[key] as JsonArray ?? [];

    private List<GroundThing> ReadProps(string key)
    {
        var props = new List<GroundThing>();
        // Entries without a path or config are passed over without a log. ReadProp runs before the
        // name is looked up, so a config that is not an object has already ended in a
        // FormatException.
        foreach (var entry in List(key).OfType<JsonObject>())
            if (entry["path"] is { } path && entry["config"] is { } config
                && ReadOrSkip(key, () => ReadProp(config) with { path = path.Text(), name = config["name"].Text() }) is { } prop)
                props.Add(prop);
        return props;
    }
}
