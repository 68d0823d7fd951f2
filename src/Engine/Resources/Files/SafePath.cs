namespace Engine;

/// <summary>The one place where a name from outside (a server's list, an archive, an address) becomes a path on disk.</summary>
public static class SafePath
{
    /// <summary>As the platform's file systems compare names.</summary>
    private static readonly StringComparison Comparison =
        OperatingSystem.IsLinux() ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase;

    /// <summary>The path of <paramref name="name"/> below <paramref name="folder"/>; null when the name leads out of the folder.</summary>
    public static string? Join(string folder, string name)
    {
        var relative = name.Replace('\\', '/').TrimStart('/');
        if (relative.Length == 0 || relative.Contains('\0'))
            return null;
        var path = Path.GetFullPath(Path.Combine(folder, relative));
        return IsInside(path, folder) ? path : null;
    }

    /// <summary>Whether a path lies below a folder; the folder itself does not.</summary>
    public static bool IsInside(string path, string folder)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        return Path.GetFullPath(path).StartsWith(root, Comparison);
    }
}
