namespace ContentBuilder;

/// <summary>Files that the game reads under their own names.</summary>
internal sealed class FileImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["other", "lua"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) => files.Select(f => new Product(f.Path, [f], f.Read));
}
