namespace ContentBuilder;

/// <summary>Files that the game reads by their own names: scripts, databases and others.</summary>
internal sealed class FileImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["lua", "db", "other"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) => files.Select(f => new Product(f.Path, [f], f.Read));
}
