namespace Engine;

/// <summary>
/// Converts names from untrusted sources (server lists, archives, URLs) to paths on disk. All such conversions must use this class.
/// </summary>
public static class SafePathResolver
{
    /// <summary>
    /// Returns the path of a file inside a folder, for a name from an untrusted source. Null if the name would lead outside the folder.
    /// </summary>
    public static string? Join(string folder, string name)
    {
        var relative = name.Replace('\\', '/').TrimStart('/');
        if (relative.Length == 0 || relative.Contains('\0'))
            return null;
        var path = Path.GetFullPath(Path.Combine(folder, relative));
        return IsInside(path, folder) ? path : null;
    }

    /// <summary>Whether a path leads to something inside a folder, at any depth. False for the folder itself.</summary>
    public static bool IsInside(string path, string folder)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        return Path.GetFullPath(path).StartsWith(root, StringComparison.Ordinal);
    }
}
