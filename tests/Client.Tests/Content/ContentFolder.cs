using ContentBuilder;
using Engine;
using Xunit;

/// <summary>Base class for tests of the content builder: a temporary content folder, of which a test fills one area.</summary>
public abstract class ContentFolder(string area = "") : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    protected string Sources => folder + "/content";

    protected string Output => folder + "/build";

    public void Dispose() => Directory.Delete(folder, recursive: true);

    protected void Write(string path, object content) => TestPackage.Write(Path.Combine(Sources, area, path), content);

    /// <summary>Returns false if everything was up to date.</summary>
    protected bool Build() => new ContentBuild(Sources, Output).Run();

    /// <summary>The error message of a build that must fail, with one error per line.</summary>
    protected string ErrorsOfBuild() => Assert.Throws<InvalidContentException>(() => Build()).Message;

    protected AssetBundle OpenBundle(string name) => AssetBundle.Open($"{Output}/pkg/res/{name}.bundle")!;
}
