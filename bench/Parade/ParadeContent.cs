using ContentBuilder;
using Engine;

namespace Bench;

/// <summary>The game's figures, fonts and frames, as the parade uses them.</summary>
internal sealed class ParadeContent
{
    private const string Built = "build/content";

    private static readonly string[] Used = ["figures/monster", "figures/scenery", "lands/meadow", "effects", "fonts", "ui_common"];

    private readonly Bundle[] bundles;

    /// <summary>Builds the content if it has changed, and opens it.</summary>
    public ParadeContent()
    {
        new ContentBuild("content", Built).Run();
        bundles = [.. Used.Select(name => Bundle.Open($"{Built}/pkg/res/{name}.bundle")!)];
    }

    public Template Figure(string name) => Find<Template>($"Model/{name}.glb");

    /// <summary>Gives the interface its fonts and its packages.</summary>
    public void Dress(UiRoot ui)
    {
        ui.Fonts.Register(Find<Font>("fonts/brelkancu_zh_cn.font"), "bold");
        ui.Fonts.Register(Find<Font>("fonts/brelkanxi_zh_cn.font"), "plain");
        UiPackage.Add(bundles[^1]);
        UiPackage.Add(ParadeFile.Read("Panel.xml"), "Panel.xml", static _ => null);
    }

    public T Find<T>(string name) where T : Asset =>
        bundles.Select(b => b.Load<T>($"Assets/resources/{name}")).FirstOrDefault(a => a is not null)
            ?? throw new FileNotFoundException($"The content has no \"{name}\".");
}
