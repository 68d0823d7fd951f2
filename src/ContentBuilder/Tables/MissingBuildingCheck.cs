using Engine;
using Lua;

namespace ContentBuilder;

/// <summary>Finds buildings that the scripts define but the city's scene lacks. The city's screen could not open without them.</summary>
internal static class MissingBuildingCheck
{
    private const string Script = "City.Buildings";
    private const string Scene = "scenes/City.scene";

    /// <summary>The scene object whose children are the buildings, with its parent.</summary>
    private static readonly string[] Parents = ["Town", "Buildings"];

    public static IEnumerable<string> FindErrors(GameScriptChecker checker, IReadOnlyList<SourceFile> sources)
    {
        var scene = sources.FirstOrDefault(s => s.Path == Scene);
        if (scene is null || checker.State.GetTable("package.loaded")![Script] is not LuaTable buildings)
            return [];
        var objects = scene.ReadData()["objects"];
        foreach (var parent in Parents)
            objects = objects.Items.FirstOrDefault(child => NameOf(child) == parent)?.Find("children")
                ?? throw objects.Error($"the scripts of the city need the object \"{string.Join('/', Parents)}\"");
        var names = objects.Items.Select(NameOf).ToHashSet();
        return
            from building in buildings.ToArray().OfType<LuaTable>()
            let name = building.Get<string>("name")
            where !names.Contains(name)
            select $"{checker.Lines.Find($"{Script}:1", [], $"\"{name}\"")}: there is no building \"{name}\" in \"{Scene}\"";
    }

    /// <summary>
    /// Returns the calls that open something by its "name": those of <paramref name="function"/> in all scripts, and those of
    /// <paramref name="local"/>, a function of the buildings' script. In other scripts an author may have his own function of that name.
    /// </summary>
    public static IEnumerable<SourceTextMatch> FindOpened(IEnumerable<SourceFile> sources, string function, string local) =>
        from found in new SourceTextSearch(sources.Where(s => s.IsScript))
            .Find($"""\b({function}|(?<local>{local}))\s*\(?\s*["'](?<name>\w+)["']""")
        where !found.Match.Groups["local"].Success || found.File.Path == $"lua/{Script.Replace('.', '/')}.lua"
        select found;

    private static string? NameOf(DataFileNode sceneObject) => sceneObject.Find("name")?.Text;
}
