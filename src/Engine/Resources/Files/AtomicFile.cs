namespace Engine;

/// <summary>Writes files that matter: a reader finds the old content or the new one, never half of it.</summary>
public static class AtomicFile
{
    /// <summary>Replaces the file, or makes it together with its folder. May be called on any thread.</summary>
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
    /// Removes from a folder what writers have left who were killed in the middle. What is fresh may still be in the making.
    /// </summary>
    public static void RemoveTemporaryFiles(string folder)
    {
        const int guidLength = 36;
        var longAgo = DateTime.UtcNow.AddMinutes(-1);
        foreach (var file in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
            if (file.Length > guidLength && Guid.TryParse(file[^guidLength..], out _) && File.GetLastWriteTimeUtc(file) < longAgo)
                File.Delete(file);
    }
}
