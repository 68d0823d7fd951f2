namespace ContentBuilder;

/// <summary>
/// Knows one kind of source. To add a kind, write a class like its neighbours and name it in <see cref="ContentBuild"/>.
/// A source that cannot be used ends the build with a <see cref="Engine.DataFormatException"/>, which names file and line.
/// </summary>
public interface IImporter
{
    /// <summary>The folders right below the content folder whose files it takes.</summary>
    IReadOnlyList<string> Folders { get; }

    /// <summary>Says what will be made of the files, without making it.</summary>
    IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files);
}
