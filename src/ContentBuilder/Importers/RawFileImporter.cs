namespace ContentBuilder;

/// <summary>Files that the game reads under their own names.</summary>
internal sealed class RawFileImporter : IContentImporter
{
    public IReadOnlyList<string> Folders => ["other", "lua"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) => files.Select(f => new BuildRule(f.Path, [f], f.Read));
}
