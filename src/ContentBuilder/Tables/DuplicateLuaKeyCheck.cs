namespace ContentBuilder;

/// <summary>
/// Finds duplicate keys in table constructors of scripts, and members of tables that a script defines twice. Lua silently keeps the last.
/// </summary>
internal static class DuplicateLuaKeyCheck
{
    /// <summary>Matches the beginning and end of tables and blocks, keys, and whole strings, which are skipped.</summary>
    private const string TokenPattern =
        """
        (?x) "(\\.|[^"\\\n])*" | '(\\.|[^'\\\n])*'
        | (?<=[{,;]\s*) (?<key> \w+ | \[[^\]\n]+\] ) \s*=(?!=)
        | (?<open> [{(] | \b(function|if|do|repeat)\b ) | (?<close> [})] | \b(end|until)\b )
        """;

    /// <summary>
    /// Matches a table member's definition at the beginning of a line, such as "Encounters.mine = " or "function Home:Open(".
    /// </summary>
    private const string MemberPattern = @"(?m)^(function\s+)?(?<name>\w+([.:]\w+)+)\s*(?(1)\(|=(?!=))";

    public static IEnumerable<string> FindErrors(IReadOnlyList<SourceFile> scripts) =>
    [
        .. FindDuplicateKeys(scripts),
        .. from member in new SourceTextSearch(scripts).Find(MemberPattern)
           group member by (member.File, Name: member.Match.Groups["name"].Value) into definitions
           from duplicate in definitions.Skip(1)
           select $"{duplicate.Location}: line {definitions.First().Line} already defines \"{definitions.Key.Name}\"",
    ];

    private static IEnumerable<string> FindDuplicateKeys(IEnumerable<SourceFile> scripts)
    {
        foreach (var tokens in new SourceTextSearch(scripts).Find(TokenPattern).GroupBy(token => token.File))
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
