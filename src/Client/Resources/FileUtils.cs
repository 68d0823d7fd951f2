namespace ResManager;

/// <summary>
/// Finds and reads files by name: what the update folder holds hides the same name in the expansion archive, and that
/// hides the installed package.
/// </summary>
public sealed class FileUtils
{
    public static FileUtils Instance { get; } = new();

    /// <summary>An expansion archive is in use.</summary>
    public bool IsUseObb { get; set; }

    public IReadOnlyList<string> SearchPathArray => throw new NotImplementedException();

    public void AddSearchPath(string path, bool front) => throw new NotImplementedException();

    /// <summary>The full path of a name, or the empty text.</summary>
    public string FullPathForFilename(string? name) => throw new NotImplementedException();

    public bool IsFileInSearchPath(string fullPath) => throw new NotImplementedException();

    public bool IsFileExit(string? name) => FullPathForFilename(name).Length > 0;

    public bool IsDirectoryExit(string? path) => Directory.Exists(path);

    /// <summary>The content of a file found by name, or null.</summary>
    public byte[]? GetDataFromFile(string? name) => throw new NotImplementedException();

    public byte[] ReadFile(string path) => File.ReadAllBytes(path);

    public void Copy(string? source, string? destination) => throw new NotImplementedException();

    public void ClearFolder(string folder) => throw new NotImplementedException();

    /// <summary>Where the file of a web address is kept; empty when the address would lead somewhere else.</summary>
    public string GetHttpToLocalPath(string url) => throw new NotImplementedException();

    public void PurgeCachedEntries() => throw new NotImplementedException();
}
