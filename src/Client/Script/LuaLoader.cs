using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Loads script files: from the authors' source folders if there are any, then from the game's resources, then from the search paths.
/// </summary>
public sealed class LuaLoader(bool bundleMode, IReadOnlyList<string> sourceFolders)
{
    private const string Extension = ".lua";

    /// <summary>A script whose name ends with this suffix is also looked for in the search paths when scripts come from bundles.</summary>
    private const string SearchPathSuffix = "#A";

    private readonly List<string> searchPaths = [];

    /// <summary>Text for error messages that lists all paths where a missing script was looked for.</summary>
    public string SearchPathDescription =>
        string.Join(';', sourceFolders.Append("lua").Concat(searchPaths).Select(folder => $"{folder}/?{Extension}"));

    public void AddSearchPath(string folder) => searchPaths.Add(folder);

    /// <summary>Returns the content of a script, whose name may omit the extension; null if it does not exist.</summary>
    public byte[]? ReadFile(string name)
    {
        var file = name.EndsWith(Extension) ? name : name + Extension;
        if (sourceFolders.Select(folder => SafePathResolver.Join(folder, file)).FirstOrDefault(File.Exists) is { } source)
            return Utf8FileReader.Read(source);
        if (FileUtils.Instance.GetDataFromFile($"lua/{file}") is { } found)
            return found;
        if (bundleMode && !name.EndsWith(SearchPathSuffix))
            return null;
        var loose = file.Replace(SearchPathSuffix, "");
        var path = searchPaths.Select(folder => Path.Combine(folder, loose)).FirstOrDefault(File.Exists);
        return path is null ? null : File.ReadAllBytes(path);
    }
}
