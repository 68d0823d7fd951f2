using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;
using Engine;

namespace LocalServer;

/// <summary>A saved game: a file, and next to it a backup copy, which is read if the file is damaged.</summary>
internal sealed class PlayerSaveFile(string path)
{
    private const string ShapeName = "keptplayer";

    private static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    private readonly string copy = path + ".good";
    private DateTime written;

    public bool IsClosed { get; set; }

    /// <summary>New name of the damaged saved game that the last <see cref="Read()"/> has renamed; null if nothing was damaged.</summary>
    public string? QuarantinedFile { get; private set; }

    /// <summary>True if the file was edited since this object last wrote it, or if the last write failed.</summary>
    public bool HasChanged => File.GetLastWriteTimeUtc(path) != written;

    /// <summary>
    /// Reads the saved game, or its backup if the file is missing or damaged. Null if neither can be used.
    /// A damaged file is renamed, never overwritten.
    /// </summary>
    /// <exception cref="RequestRejectedException">An I/O error prevents reading.</exception>
    public JsonObject? Read()
    {
        QuarantinedFile = null;
        return AccessDisk(() => Read(path) ?? Read(copy));
    }

    /// <summary>Writes the saved game and its backup.</summary>
    /// <exception cref="InvalidDataException">The data could not be read back. The file is unchanged.</exception>
    /// <exception cref="RequestRejectedException">An I/O error prevents writing. The file is unchanged.</exception>
    public void Write(JsonObject parts)
    {
        if (IsClosed)
            throw new IOException("The server was closed.");
        written = default;
        var bytes = JsonSerializer.SerializeToUtf8Bytes(parts);
        if (Parse(bytes) is null)
            throw new InvalidDataException($"The saved game does not match \"{ShapeName}.json\" and was not written.");
        // The backup first: if that fails, the file is unchanged.
        written = AccessDisk(() =>
        {
            AtomicFileWriter.Write(copy, bytes);
            AtomicFileWriter.Write(path, bytes);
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
            Log.Error($"A saved game cannot be read or written: {exception.Message}");
            throw RequestRejectedException.NotSaved;
        }
    }

    private JsonObject? Read(string file)
    {
        if (!File.Exists(file))
            return null;
        if (Parse(Utf8FileReader.Read(file)) is { } parts)
            return parts;
        var quarantined = $"{file}.damaged-{DateTime.UtcNow.Ticks}";
        File.Move(file, quarantined);
        QuarantinedFile ??= Path.GetFileName(quarantined);
        Log.Error($"A saved game is damaged. It was moved to \"{quarantined}\".");
        return null;
    }

    /// <summary>Parses a saved game. Null if it is invalid or lacks a required member.</summary>
    private static JsonObject? Parse(byte[] bytes)
    {
        try
        {
            if (!Utf8.IsValid(bytes) || JsonNode.Parse(bytes, null, Strict) is not JsonObject parts
                || !parts.Matches(ServerDataFileReader.Read(ShapeName)))
                return null;
            // The shape of the campaign's part is given by its class.
            _ = CampaignProgress.ReadFrom(parts);
            return parts;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
