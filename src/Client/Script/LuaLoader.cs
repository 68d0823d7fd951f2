using ResManager;

namespace GameHost;

/// <summary>Finds the script files: first where all files of the game are found, then in the search paths.</summary>
public sealed class LuaLoader(bool bundleMode)
{
    private const string Extension = ".lua";

    /// <summary>Ends the name of a script that is looked for in the search paths whatever the mode.</summary>
    private const string SearchPathSuffix = "#A";

    private readonly List<string> searchPaths = [];

    /// <summary>Where scripts are looked for, as messages tell it.</summary>
    public string SearchPathDescription => string.Join(';', searchPaths.Prepend("lua").Select(folder => $"{folder}/?{Extension}"));

    public void AddSearchPath(string folder) => searchPaths.Add(folder);

    /// <summary>The script of this name, with or without its ending, or null.</summary>
    public byte[]? ReadFile(string name)
    {
        var file = name.EndsWith(Extension) ? name : name + Extension;
        if (FileUtils.Instance.GetDataFromFile($"lua/{file}") is { } found)
            return found;
        if (bundleMode && !name.EndsWith(SearchPathSuffix))
            return null;
        var loose = file.Replace(SearchPathSuffix, "");
        var path = searchPaths.Select(folder => Path.Combine(folder, loose)).FirstOrDefault(File.Exists);
        return path is null ? null : File.ReadAllBytes(path);
    }
}
