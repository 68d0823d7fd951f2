using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Hides the name over a node, or its title, while a part of the screen covers some of it: nobody can read half a name.</summary>
public sealed class NodeNameOcclusion : Component
{
    private UiPanel panel = null!;

    protected override void OnCreate() => panel = Owner.Get<UiPanel>()!;

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera || panel.Content is not { } plate)
            return;
        var toScreen = panel.ToScreen(new ScreenProjection(camera));
        Show(plate.Child<UiText>("title"), toScreen);
        Show(plate.Child<UiText>("titleTop"), toScreen);
    }

    private static void Show(UiText? words, in Matrix3x2 toScreen)
    {
        if (words is not { Visible: true })
            return;
        var middle = words.ToRoot(new Vector2(words.Width, words.Height) / 2f);
        var half = new Vector2(words.TextWidth, words.TextHeight) / 2f;
        var (low, high) = (Vector2.Transform(middle - half, toScreen), Vector2.Transform(middle + half, toScreen));
        words.Alpha = FieldTexts.Active.IsCovered(low, high) ? 0f : 1f;
    }
}
