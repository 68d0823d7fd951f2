namespace ContentBuilder;

/// <summary>
/// Finds scripts that use one of the city's challenges although it has no script, no reward, or no state in a new player's game. Opening it
/// would raise an error.
/// </summary>
internal static class MissingChallengeCheck
{
    private static readonly string[] DataFiles = ["server/newplayer.json", "server/rules.json"];

    public static IEnumerable<string> FindErrors(IReadOnlyList<SourceFile> sources)
    {
        var challenges = sources.Where(s => DataFiles.Contains(s.Path)).ToDictionary(s => s.Path, s => s.ReadData().Find("challenges"));
        return
            from found in MissingBuildingCheck.FindOpened(sources, @"Challenges\.\w+", "challenge")
            let name = found.Match.Groups["name"].Value
            let script = $"lua/Challenges/{char.ToUpperInvariant(name[0])}{name[1..]}.lua"
            let missing = challenges.Where(file => file.Value?.Find(name) is null).Select(file => $"an entry in {file.Key}")
                .Prepend(sources.Any(s => s.Path == script) ? null : script).OfType<string>()
            where missing.Any()
            select $"{found.Location}: the challenge \"{name}\" needs {string.Join(", ", missing)}";
    }
}
