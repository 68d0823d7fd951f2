namespace ContentBuilder;

/// <summary>
/// Imports one kind of source. To add a kind, implement this interface and add the class to the list in <see cref="ContentBuild"/>. For an
/// invalid source throw a <see cref="Engine.DataFormatException"/> with its file and line.
/// </summary>
public interface IContentImporter
{
    /// <summary>The top-level folders of the content whose files are passed to the importer.</summary>
    IReadOnlyList<string> Folders { get; }

    /// <summary>Lists the products that will be built from the files, without building them.</summary>
    IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files);
}
