using Lua;

namespace ContentBuilder;

/// <summary>
/// Finds scripts that open a missing screen, and screens that cannot open. A screen consists of a script and a component of the same name.
/// </summary>
internal static class MissingScreenCheck
{
    public static IEnumerable<string> FindErrors(GameScriptChecker checker, IReadOnlyList<SourceFile> sources)
    {
        var components = sources.Where(s => s.TopFolder == "ui" && s.Extension == ".xml").Select(s => s.Name).ToArray();
        if (components.Length == 0)
            return [];
        var screens = sources.Where(s => s.IsScript && s.Folder == "lua/Screens" && components.Contains(s.Name)).ToDictionary(s => s.Name);
        var loaded = checker.State.GetTable("package.loaded")!;
        return
        [
            .. from found in MissingBuildingCheck.FindOpened(sources, @"Screens\.Show", "screen")
               let name = found.Match.Groups["name"].Value
               where !screens.ContainsKey(name)
               select $"{found.Location}: there is no screen \"{name}\"; it needs lua/Screens/{name}.lua and ui/Home/{name}.xml",
            .. from screen in screens
               where loaded[$"Screens.{screen.Key}"] is LuaTable functions && functions["Open"] is null
               select $"{screen.Value.DisplayPath}(1): a screen needs a function \"Open\"",
        ];
    }
}
