using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>Finds the lines of scripts that define invalid values in tables.</summary>
/// <param name="scripts">All scripts by module name, such as "Tables.Morale".</param>
internal sealed class TableValueLineFinder(IReadOnlyDictionary<string, SourceFile> scripts)
{
    /// <summary>
    /// Minimum length of words that are searched in the whole script if the definition lacks them. Shorter ones, such as numbers below 100,
    /// occur too often.
    /// </summary>
    private const int MinSearchedLength = 3;

    /// <summary>Returns the module name, such as "Tables.Morale", of a script or of a line in it, such as "Tables/Morale:12".</summary>
    public static string ModuleOf(string location) => location.Split(':')[0].Replace('/', '.');

    /// <summary>Returns the file and line of a word in a table row's definition, such as "content/lua/Tables/Morale.lua(14)".</summary>
    /// <param name="definition">The script and the line on which the definition begins, as Tables/Morale:12.</param>
    /// <param name="path">
    /// The keys and names that lead to the word, from the outermost. Those that are not in the script, because
    /// functions added them, are skipped.
    /// </param>
    /// <param name="word">
    /// The word to find, or null to find the end of the path. If the definition does not contain it, it is searched in the whole script and
    /// then in the others.
    /// </param>
    public string Find(string? definition, IEnumerable<string> path, string? word) => Find(definition, path, word, out _);

    /// <summary>Returns the file and line of a word in the definition of a table row, like the other overload.</summary>
    /// <param name="isOwn">Whether the word was found in the script that contains the definition.</param>
    public string Find(string? definition, IEnumerable<string> path, string? word, out bool isOwn)
    {
        isOwn = false;
        if (definition?.Split(':') is not [_, var line] || !scripts.TryGetValue(ModuleOf(definition), out var file))
            return "content/lua";
        var text = SourceTextSearch.WithoutComments(file);
        var position = text.Split('\n').Take(int.Parse(line) - 1).Sum(l => l.Length + 1);
        var end = EndOfValue(text, position);
        foreach (var step in path)
        {
            if (Search(text, step, position, end) is not { Success: true } found)
                continue;
            position = found.Index;
            if (IsKey(text, found))
                end = EndOfValue(text, position);
        }
        if (word is not null && Search(text, word, position, end) is { Success: true } here)
            position = here.Index;
        else if (word is not null && Search(text, word, 0, text.Length) is { Success: true } first)
            position = word.Length < MinSearchedLength ? position : first.Index;
        else if (word is not null)
            return FindElsewhere(word) ?? PlaceAt(position);
        isOwn = true;
        return PlaceAt(position);

        string PlaceAt(int index) => $"{file.DisplayPath}({text.AsSpan(0, index).Count('\n') + 1})";
    }

    private static Match Search(string text, string word, int from, int to) =>
        new Regex($@"(?<!\w){Regex.Escape(word)}(?!\w)").Match(text[..to], from);

    private static bool IsKey(string text, Match word) => text.AsSpan(word.Index + word.Length).TrimStart("] ") is ['=', not '=', ..];

    /// <summary>Returns the index in a script's text at which a value or a definition ends, given the index of its beginning.</summary>
    private static int EndOfValue(string text, int position)
    {
        var (depth, hasBrackets) = (0, false);
        foreach (Match token in new Regex(@"""(\\.|[^""\\\n])*""|[{}(),;\n]").Matches(text, position))
        {
            depth += token.Value is "{" or "(" ? 1 : token.Value is "}" or ")" ? -1 : 0;
            hasBrackets |= depth > 0;
            if (depth < 0 || (depth == 0 && (token.Value is "," or ";" || (token.Value is "\n" && hasBrackets))))
                return token.Index;
        }
        return text.Length;
    }

    /// <summary>Returns the file and line of a word if it occurs only once in all scripts, as a string or a key; otherwise null.</summary>
    private string? FindElsewhere(string word)
    {
        var pattern = word.StartsWith('"') ? Regex.Escape(word) : $@"""{Regex.Escape(word)}""|(?<!\w){Regex.Escape(word)}\s*=(?!=)";
        return new SourceTextSearch(scripts.Values).Find(pattern).Take(2).ToArray() is [var only] ? only.Location : null;
    }
}
