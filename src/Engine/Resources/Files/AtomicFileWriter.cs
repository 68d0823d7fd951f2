namespace Engine;

/// <summary>Writes files atomically: readers see either the old or the new content, never a part of it.</summary>
public static class AtomicFileWriter
{
    /// <summary>
    /// Writes a file, and creates its folder if necessary. An existing file is replaced in one step, so that a crash leaves no half-written
    /// file. Thread-safe.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var temporary = path + Guid.NewGuid();
        try
        {
            using (var file = new FileStream(temporary, FileMode.CreateNew, FileAccess.Write))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            File.Move(temporary, path, overwrite: true);
        }
        finally
        {
            File.Delete(temporary);
        }
    }

    /// <summary>
    /// Deletes the temporary files in a folder that this class has left there because the program was killed while writing. Files of the
    /// last minute stay, as they may still be in use.
    /// </summary>
    public static void RemoveTemporaryFiles(string folder)
    {
        const int guidLength = 36;
        var cutoff = DateTime.UtcNow.AddMinutes(-1);
        foreach (var file in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
            if (file.Length > guidLength && Guid.TryParse(file[^guidLength..], out _) && File.GetLastWriteTimeUtc(file) < cutoff)
                File.Delete(file);
    }
}
