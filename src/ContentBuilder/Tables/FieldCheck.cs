using System.Reflection;
using System.Text.RegularExpressions;
using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>
/// Finds in the rows of the tables the fields that nothing reads, which are misspelt, and the texts that lack a language.
/// </summary>
internal sealed class FieldCheck
{
    /// <summary>What the host reads beside the keys of its records, mostly lists; and in the last line what the muster reads.</summary>
    private const string ReadByHand = """
        offsetAngles summonedObjects uidExt uide suide sequelaes toAttributes critInfo sequence scope
        position angle layout targetPosX targetPosY
        intervalTimeTable actionTime intervalActionTable passivenessTable additionTable aid ProfessionalSkill
        isHelper
        """;

    /// <summary>A script reads a field as row.name, or has its name as a text.</summary>
    private const string ReadByScript = """(?<!\.)\.(?<name>[A-Za-z_]\w*)|"(?<name>\w+)["]""";

    private readonly SourceText scripts;
    private readonly HashSet<string> read;
    private readonly HashSet<string> unread = [];
    private readonly HashSet<(string Text, string Language)> untranslated = [];

    private FieldCheck(IEnumerable<SourceFile> sources)
    {
        scripts = new SourceText(sources.Where(s => s.Area == "lua"));
        var keys = typeof(KeyAttribute).Assembly.GetTypes().SelectMany(type => type.GetFields())
            .Select(field => field.GetCustomAttribute<KeyAttribute>()?.Name).OfType<string>();
        var inScripts = scripts.Find(ReadByScript).Select(found => found.Match.Groups["name"].Value);
        read = [.. keys, .. ReadByHand.Split(' ', '\n'), .. inScripts, .. TextCheck.Languages];
    }

    public static IEnumerable<string> FindFaults(IEnumerable<SourceFile> sources, IEnumerable<LuaTable> tables)
    {
        var check = new FieldCheck(sources);
        foreach (var table in tables)
            foreach (var row in table.Entries().Select(entry => entry.Value).OfType<LuaTable>())
                check.Visit(row);
        return
        [
            .. check.unread.SelectMany(name => check.Tell($@"\b{Regex.Escape(name)}\s*=(?!=)", $"nothing reads the field \"{name}\"")),
            .. check.untranslated.SelectMany(text =>
                check.Tell($"=\\s*\"{Regex.Escape(text.Text)}\"", $"\"{text.Text}\" is missing in the language \"{text.Language}\"")),
        ];
    }

    private void Visit(LuaTable row)
    {
        var entries = row.Entries();
        foreach (var (key, value) in entries)
        {
            // Of "skill1" to "skill8" the readers know only the word.
            if (key is string name && !read.Contains(name) && !read.Contains(name.TrimEnd([.. "0123456789"])))
                unread.Add(name);
            if (value is LuaTable inner)
                Visit(inner);
        }
        if (entries.FirstOrDefault(entry => TextCheck.Languages.Contains(entry.Key)).Value is string text)
            untranslated.UnionWith(TextCheck.Languages.Where(language => row[language] is null).Select(language => (text, language)));
    }

    private IEnumerable<string> Tell(string pattern, string fault) =>
        scripts.Find(pattern).Select(found => found.Place).DefaultIfEmpty("content/lua").Select(place => $"{place}: {fault}");
}
