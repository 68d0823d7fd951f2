using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>
/// Finds text keys that scripts and screens use but no language defines, and texts that are missing or differ in one language.
/// </summary>
internal static class TextKeyCheck
{
    public static readonly string[] Languages = ["en", "zh_cn"];

    /// <summary>The placeholders that texts can contain: for a number and for a text.</summary>
    private static readonly string[] Placeholders = ["%d", "%s"];

    private const string Folder = "lua/Text";
    private const string DefinitionPattern = """\["(?<key>[^"]+)"\]\s*=(\s*"(?<text>(\\.|[^"\\])*)")?""";
    private const string ComponentKeyPattern = "=\"@(?<key>[^\"]+)\"";

    /// <summary>
    /// Matches the header in the component of a screen. It shows the text "title.NAME" of its screen, unless the script sets another title.
    /// </summary>
    private const string HeaderPattern = "name=\"header\"";

    /// <summary>Matches the path of the header's title, which occurs in the scripts of screens that set another title.</summary>
    private const string OwnTitlePattern = "\"header/title\"";

    /// <summary>Matches a string in a script that is a complete text key, not a prefix to which the script appends the rest.</summary>
    private const string ScriptKeyPattern = """(?<asked>\bText[ (])?"(?<key>(?<group>\w+)(\.\w+)+)"(?!\s*\.\.)""";

    private const string CountPattern = """\bText\.Count\s*\(\s*"(?<key>[^"]+)"\s*,""";

    public static IEnumerable<string> FindErrors(IReadOnlyList<SourceFile> sources)
    {
        var defined = (
            from language in Languages
            from found in new SourceTextSearch(sources.Where(s => s.IsScript && s.Folder == Folder && s.Name.EndsWith($"_{language}")))
                .Find(DefinitionPattern)
            let parts = found.Match.Groups
            select (Key: parts["key"].Value, Language: language, Placeholders: PlaceholdersOf(parts["text"].Value), found.Location))
            .ToLookup(text => text.Key);
        if (defined.Count == 0)
            return [];
        var untranslated =
            from text in defined
            from language in Languages.Except(text.Select(t => t.Language))
            select $"{text.First().Location}: the text \"{text.Key}\" is missing in the language \"{language}\"";
        var invalid =
            from text in defined.SelectMany(texts => texts)
            from placeholder in text.Placeholders.Except(Placeholders)
            select $"{text.Location}: \"{placeholder}\" is not a placeholder; write %d for a number, %s for a text, %% for a percent sign";
        var inconsistent =
            from texts in defined
            let first = texts.First()
            from text in texts
            where !text.Placeholders.SequenceEqual(first.Placeholders)
                && !text.Placeholders.Concat(first.Placeholders).Except(Placeholders).Any()
            select $"{text.Location}: the text \"{text.Key}\" has other placeholders than in the language \"{first.Language}\"";
        var unknown =
            from use in FindUsedKeys(sources, [.. defined.Select(text => text.Key.Split('.')[0])])
            where !defined.Contains(use.Key)
            select $"{use.Location}: there is no text \"{use.Key}\"";
        var withoutSingular =
            from use in new SourceTextSearch(sources.Where(s => s.IsScript)).Find(CountPattern)
            let key = use.Match.Groups["key"].Value
            where defined.Contains(key) && !defined.Contains($"{key}.one")
            select $"{use.Location}: the text \"{key}\" also needs its singular, \"{key}.one\"";
        return [.. untranslated, .. invalid, .. inconsistent, .. unknown, .. withoutSingular];
    }

    private static string[] PlaceholdersOf(string text) =>
        [.. Regex.Matches(text, "%.?").Select(found => found.Value).Where(found => found != "%%")];

    /// <summary>
    /// Returns the text keys that scripts and components use, with the location of each use. Scripts also pass keys on before they look
    /// them up, so every string counts that begins like a key and is not a file name.
    /// </summary>
    private static IEnumerable<(string Location, string Key)> FindUsedKeys(IReadOnlyList<SourceFile> sources, HashSet<string> groups)
    {
        var extensions = sources.Select(s => s.Extension).Concat([".png", ".db"]).ToHashSet();
        var inScripts =
            from found in new SourceTextSearch(sources.Where(s => s.IsScript && s.Folder != Folder)).Find(ScriptKeyPattern)
            let parts = found.Match.Groups
            where parts["asked"].Success
                || (groups.Contains(parts["group"].Value) && !extensions.Contains(Path.GetExtension(parts["key"].Value)))
            select found;
        var components = new SourceTextSearch(sources.Where(s => s.TopFolder == "ui" && s.Extension == ".xml"));
        var screens = sources.Where(s => s.IsScript && s.Folder == "lua/Screens").ToArray();
        var others = new SourceTextSearch(screens).Find(OwnTitlePattern).Select(found => found.File.Name);
        var titled = screens.Select(s => s.Name).Except(others).ToHashSet();
        var titles = components.Find(HeaderPattern).Where(found => titled.Contains(found.File.Name));
        return inScripts.Concat(components.Find(ComponentKeyPattern)).Select(found => (found.Location, found.Match.Groups["key"].Value))
            .Concat(titles.Select(found => (found.Location, $"title.{found.File.Name}")));
    }
}
