using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;
using Engine;

namespace LocalServer;

/// <summary>Where a player's belongings are kept: a file, and a good copy beside it for the day on which that is damaged.</summary>
internal sealed class PlayerFile(string path)
{
    private const string ShapeName = "keptplayer";

    private static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    private readonly string copy = path + ".good";
    private DateTime written;

    public bool IsClosed { get; set; }

    /// <summary>The name under which the last reading has put a damaged file aside; null when there was none.</summary>
    public string? QuarantinedFile { get; private set; }

    /// <summary>It is not what was written last: somebody has edited it, or that could not be written.</summary>
    public bool HasChanged => File.GetLastWriteTimeUtc(path) != written;

    /// <summary>Null when nothing is left to go on with. A damaged file is put aside, never overwritten.</summary>
    /// <exception cref="RequestRejectedException">The disk does not let it be read.</exception>
    public JsonObject? Read()
    {
        QuarantinedFile = null;
        return AccessDisk(() => Read(path) ?? Read(copy));
    }

    /// <exception cref="InvalidDataException">It could not be read again; what was kept before stays.</exception>
    /// <exception cref="RequestRejectedException">The disk does not let it be written; what was kept before stays.</exception>
    public void Write(JsonObject parts)
    {
        if (IsClosed)
            throw new IOException("The server was closed.");
        written = default;
        var bytes = JsonSerializer.SerializeToUtf8Bytes(parts);
        if (Parse(bytes) is null)
            throw new InvalidDataException($"A player is not of the shape that \"{ShapeName}.json\" gives.");
        // The copy first: what fails half-way has then changed nothing.
        written = AccessDisk(() =>
        {
            AtomicFile.Write(copy, bytes);
            AtomicFile.Write(path, bytes);
            return File.GetLastWriteTimeUtc(path);
        });
    }

    private static T AccessDisk<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"A player's file cannot be used: {exception.Message}");
            throw RequestRejectedException.NotSaved;
        }
    }

    private JsonObject? Read(string file)
    {
        if (!File.Exists(file))
            return null;
        if (Parse(File.ReadAllBytes(file)) is { } parts)
            return parts;
        var aside = $"{file}.damaged-{DateTime.UtcNow.Ticks}";
        File.Move(file, aside);
        QuarantinedFile ??= Path.GetFileName(aside);
        Log.Error($"A player's file is damaged. It is kept as \"{aside}\".");
        return null;
    }

    /// <summary>Null for what is no player, down to the last entry of his lists.</summary>
    private static JsonObject? Parse(byte[] bytes)
    {
        try
        {
            if (!Utf8.IsValid(bytes) || JsonNode.Parse(bytes, null, Strict) is not JsonObject parts
                || !parts.Matches(GameData.Read(ShapeName)))
                return null;
            // The campaign has a class for its shape.
            _ = Progress.ReadFrom(parts);
            return parts;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
