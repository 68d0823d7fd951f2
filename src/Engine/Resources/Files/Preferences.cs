using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>Small settings by key, kept when the program restarts. Without a file they last as long as the game.</summary>
public static class Preferences
{
    private static JsonObject values = [];
    private static string? file;
    private static bool changed;

    /// <summary>
    /// Loads the settings from a file, to which changes are saved from now on. An unreadable file is logged and counts as empty.
    /// </summary>
    public static void Open(string path)
    {
        Reset();
        file = path;
        if (!File.Exists(path))
            return;
        try
        {
            values = JsonNode.Parse(File.ReadAllBytes(path), null, new() { AllowDuplicateProperties = false }) as JsonObject ?? [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Failure($"preferences \"{path}\"", exception);
        }
    }

    public static bool Has(string key) => values.ContainsKey(key);

    public static int GetInt(string key, int fallback = 0) =>
        values[key] is JsonValue value && value.TryGetValue(out int number) ? number : fallback;

    public static string GetText(string key, string fallback = "") =>
        values[key] is JsonValue value && value.TryGetValue(out string? text) ? text : fallback;

    public static void Set(string key, int value) => Store(key, value);

    public static void Set(string key, string value) => Store(key, value);

    public static void Remove(string key) => changed |= values.Remove(key);

    internal static void Reset()
    {
        values = [];
        file = null;
        changed = false;
    }

    /// <summary>Saves changed settings. Called once per frame.</summary>
    internal static void Save()
    {
        if (!changed)
            return;
        changed = false;
        if (file is null)
            return;
        try
        {
            AtomicFileWriter.Write(file, JsonSerializer.SerializeToUtf8Bytes(values));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Failure($"preferences \"{file}\"", exception);
        }
    }

    private static void Store(string key, JsonNode value)
    {
        values[key] = value;
        changed = true;
    }
}
