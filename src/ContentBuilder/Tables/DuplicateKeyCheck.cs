namespace ContentBuilder;

/// <summary>Finds duplicate keys in table constructors of scripts, of which Lua silently keeps the last.</summary>
internal static class DuplicateKeyCheck
{
    /// <summary>Matches the beginning and end of tables and blocks, keys, and whole strings, which are skipped.</summary>
    private const string Token =
        """
        (?x) "(\\.|[^"\\\n])*" | '(\\.|[^'\\\n])*'
        | (?<=[{,;]\s*) (?<key> \w+ | \[[^\]\n]+\] ) \s*=(?!=)
        | (?<open> [{(] | \b(function|if|do|repeat)\b ) | (?<close> [})] | \b(end|until)\b )
        """;

    public static IEnumerable<string> FindErrors(IEnumerable<SourceFile> scripts)
    {
        foreach (var tokens in new SourceSearch(scripts).Find(Token).GroupBy(token => token.File))
        {
            var open = new Stack<HashSet<string>?>(); // The keys of each open table; null for blocks and parentheses
            foreach (var token in tokens)
            {
                var (key, start) = (token.Match.Groups["key"], token.Match.Groups["open"]);
                if (start.Success)
                    open.Push(start.Value == "{" ? [] : null);
                else if (token.Match.Groups["close"].Success)
                    open.TryPop(out _);
                else if (key.Success && open.TryPeek(out var keys) && keys?.Add(key.Value.Trim('[', ']', '"', ' ')) == false)
                    yield return $"{token.Location}: this table already has \"{key.Value}\"";
            }
        }
    }
}
