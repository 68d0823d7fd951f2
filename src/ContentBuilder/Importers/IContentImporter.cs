namespace ContentBuilder;

/// <summary>
/// Imports one kind of source. To add a kind, implement this interface and add the class to the list in <see cref="ContentBuild"/>. For an
/// invalid source throw a <see cref="Engine.DataFileFormatException"/> with its file and line.
/// </summary>
public interface IContentImporter
{
    /// <summary>The top-level folders of the content, such as "sounds", whose files this importer receives.</summary>
    IReadOnlyList<string> Folders { get; }

    /// <summary>Returns the rules for what to build from the files. The build applies only those whose sources have changed.</summary>
    IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files);
}
