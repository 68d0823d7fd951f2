using ContentBuilder;
using Engine;

namespace Bench;

/// <summary>The game's figures, for measuring the engine without the client.</summary>
internal sealed class FigureContent
{
    private const string Built = "build/content";

    private readonly AssetBundle bundle;

    /// <summary>Builds the content if it has changed, and opens it.</summary>
    public FigureContent()
    {
        new ContentBuild("content", Built).Run();
        bundle = AssetBundle.Open($"{Built}/pkg/res/figures/monster.bundle")!;
    }

    public Template this[string name] =>
        bundle.Load<Template>($"Assets/resources/Model/Monster/{name}.glb")
            ?? throw new FileNotFoundException($"There is no figure \"{name}\".");
}
