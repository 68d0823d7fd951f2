namespace ContentBuilder;

/// <summary>Finds scripts that open a missing screen. A screen consists of a script and a component of the same name.</summary>
internal static class MissingScreenCheck
{
    private const string OpenPattern = """\b(screen|Screens\.Show)[ (]"(?<name>\w+)["]""";

    public static IEnumerable<string> FindErrors(IReadOnlyList<SourceFile> sources)
    {
        var components = sources.Where(s => s.TopFolder == "ui" && s.Extension == ".xml").Select(s => s.Name).ToArray();
        if (components.Length == 0)
            return [];
        var screens = sources.Where(s => s.IsScript && s.Folder == "lua/Screens").Select(s => s.Name).Intersect(components).ToHashSet();
        return
            from found in new SourceTextSearch(sources.Where(s => s.IsScript)).Find(OpenPattern)
            let name = found.Match.Groups["name"].Value
            where !screens.Contains(name)
            select $"{found.Location}: there is no screen \"{name}\"; it needs lua/Screens/{name}.lua and ui/Home/{name}.xml";
    }
}
