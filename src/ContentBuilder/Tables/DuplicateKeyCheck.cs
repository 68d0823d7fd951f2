namespace ContentBuilder;

/// <summary>Finds keys that a table of a script has twice, such as two soldiers in one place. Lua silently keeps the last.</summary>
internal static class DuplicateKeyCheck
{
    /// <summary>What begins and ends tables and blocks, and the keys. Texts are skipped as a whole.</summary>
    private const string Token =
        """
        "(\\.|[^"\\\n])*"|'(\\.|[^'\\\n])*'|(?<=[{,;]\s*)(?<key>\w+|\[[^\]\n]+\])\s*=(?!=)|(?<open>[{(]|\b(function|if|do|repeat)\b)|(?<close>[})]|\b(end|until)\b)
        """;

    public static IEnumerable<string> FindErrors(IEnumerable<SourceFile> scripts)
    {
        foreach (var tokens in new SourceSearch(scripts).Find(Token).GroupBy(token => token.File))
        {
            var open = new Stack<HashSet<string>?>(); // The keys of each table, and null for anything else
            foreach (var token in tokens)
            {
                var (key, start) = (token.Match.Groups["key"], token.Match.Groups["open"]);
                if (start.Success)
                    open.Push(start.Value == "{" ? [] : null);
                else if (token.Match.Groups["close"].Success)
                    open.TryPop(out _);
                else if (key.Success && open.TryPeek(out var keys) && keys?.Add(key.Value.Trim('[', ']', '"', ' ')) == false)
                    yield return $"{token.Place}: this table has \"{key.Value}\" already";
            }
        }
    }
}
