using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>Finds where scripts have written what is wrong in the tables that they have made.</summary>
/// <param name="scripts">All of them by their modules, "Tables.Morale".</param>
internal sealed class ScriptLines(IReadOnlyDictionary<string, SourceFile> scripts)
{
    /// <summary>The module of a script or of a line in it, "Tables/Morale:12".</summary>
    public static string ModuleOf(string location) => location.Split(':')[0].Replace('/', '.');

    /// <summary>The file and line of a word, "content/lua/Tables/Morale.lua(14)".</summary>
    /// <param name="definition">The line on which the definition begins that holds it, "Tables/Morale:12".</param>
    /// <param name="path">Words that lead to it, each behind the one before. Those that scripts have added are skipped.</param>
    /// <param name="word">If it does not follow there, it stands before that, or in another script. Null for the end of the path.</param>
    public string Find(string? definition, IEnumerable<string> path, string? word)
    {
        if (definition?.Split(':') is not [_, var line] || !scripts.TryGetValue(ModuleOf(definition), out var file))
            return "content/lua";
        var text = SourceSearch.WithoutComments(file);
        var position = text.Split('\n').Take(int.Parse(line) - 1).Sum(l => l.Length + 1);
        foreach (var step in path)
            position = Find(text, step, position) ?? position;
        if (word is not null && (Find(text, word, position) ?? Find(text, word, 0)) is { } found)
            position = found;
        else if (word is not null && FindElsewhere(word) is { } elsewhere)
            return elsewhere;
        return $"{file.Place}({text.AsSpan(0, position).Count('\n') + 1})";
    }

    private static int? Find(string text, string word, int from) =>
        new Regex($@"(?<!\w){Regex.Escape(word)}(?!\w)").Match(text, from) is { Success: true } found ? found.Index : null;

    /// <summary>As a text or as a key.</summary>
    private string? FindElsewhere(string word)
    {
        var pattern = word.StartsWith('"') ? Regex.Escape(word) : $@"""{Regex.Escape(word)}""|(?<!\w){Regex.Escape(word)}\s*=";
        return new SourceSearch(scripts.Values).Find(pattern).FirstOrDefault()?.Place;
    }
}
