namespace ContentBuilder;

/// <summary>Files that the game reads under their own names.</summary>
internal sealed class RawFileImporter : IContentImporter
{
    public IReadOnlyList<string> Folders => ["other", "lua"];

    public IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files) =>
        files.Select(f => new BuildProduct(f.Path, [f], f.Read));
}
