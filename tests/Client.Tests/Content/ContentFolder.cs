using ContentBuilder;
using Engine;
using Xunit;

/// <summary>For tests of the builder: an empty content folder, of which they fill one area.</summary>
public abstract class ContentFolder(string area = "") : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    protected string Sources => folder + "/content";

    protected string Output => folder + "/build";

    public void Dispose() => Directory.Delete(folder, recursive: true);

    protected void Write(string path, object content) => TestPackage.Write(Path.Combine(Sources, area, path), content);

    /// <summary>False when there was nothing to do.</summary>
    protected bool Build() => new ContentBuild(Sources, Output).Run();

    /// <summary>What a build that must fail complains of, a fault to a line.</summary>
    protected string ErrorsOfBuild() => Assert.Throws<InvalidContentException>(() => Build()).Message;

    protected Bundle OpenBundle(string name) => Bundle.Open($"{Output}/pkg/res/{name}.bundle")!;
}
