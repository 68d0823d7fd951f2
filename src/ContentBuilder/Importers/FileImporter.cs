namespace ContentBuilder;

/// <summary>Databases and other files that the game reads under their own names.</summary>
internal sealed class FileImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["db", "other"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) => files.Select(f => new Product(f.Path, [f], f.Read));
}
