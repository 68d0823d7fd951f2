namespace ContentBuilder;

/// <summary>Finds scripts that play a missing sound. The game would stay silent.</summary>
internal static class MissingSoundCheck
{
    /// <summary>Matches an argument of a call, or the beginning of one, with any calls in it.</summary>
    private const string Argument = @"([^(),\n]|\(([^()\n]|\([^()\n]*\))*\))*";

    /// <summary>
    /// Matches a name that is the whole argument, or one that the script chooses, as in (isRich and "coin" or "refuse"). Names that it
    /// composes or compares are skipped.
    /// </summary>
    private const string Name = $"""({Argument}\b(and|or)\s+)?)"(?<name>[\w/-]+)"(?!\s*(\.\.|[=~]=))""";

    /// <summary>The calls with a sound, each with the folder to which its name is relative.</summary>
    private static readonly (string Pattern, string Folder)[] Calls =
    [
        ($@"(?<=\bSound\.Play\s*\(?\s*{Name}", "Interface"),
        ($@"(?<=\bScreens\.Notice\({Argument},\s*{Name}", "Interface"),
        ($@"(?<=\bSound\.ChangeMusic\s*\(?\s*{Name}", "BGM"),
    ];

    public static IEnumerable<string> FindErrors(IReadOnlyList<SourceFile> sources, BuiltAssetIndex index)
    {
        var scripts = new SourceTextSearch(sources.Where(s => s.IsScript));
        return
            from call in Calls
            where index.HasFolder($"Audio/{call.Folder}")
            from found in scripts.Find(call.Pattern)
            let name = found.Match.Groups["name"].Value
            where !index.HasResource($"Audio/{call.Folder}/{name}")
            select $"{found.Location}: there is no sound \"{name}\" in \"sounds/{call.Folder}\"";
    }
}
