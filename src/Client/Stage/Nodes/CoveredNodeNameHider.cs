/*
 * Each late frame, the drawn area of the plate's two titles is projected to the screen, and
 * FieldTexts.Active decides whether they get alpha 0 or 1.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Hides a node's name or title while the interface covers part of it, because half a name is unreadable.</summary>
public sealed class CoveredNodeNameHider : Component
{
    private WorldUiPanel panel = null!;

    protected override void OnCreate() => panel = Owner.Get<WorldUiPanel>()!;

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera || panel.Content is not { } plate)
            return;
        var toScreen = panel.ToScreen(new ScreenProjection(camera));
        Show(plate.Child<UiText>("title"), toScreen);
        Show(plate.Child<UiText>("titleTop"), toScreen);
    }

    private static void Show(UiText? text, in Matrix3x2 toScreen)
    {
        if (text is not { Visible: true })
            return;
        // The tested area is centred in the text's box: 80 wide text in a 200 wide box covers 60
        // to 140.
        var middle = text.ToRoot(new Vector2(text.Width, text.Height) / 2f);
        var half = new Vector2(text.TextWidth, text.TextHeight) / 2f;
        var (low, high) = (Vector2.Transform(middle - half, toScreen), Vector2.Transform(middle + half, toScreen));
        // Changes alpha, not Visible, because invisible texts are skipped above and would never be
        // shown again.
        text.Alpha = FieldTexts.Active.IsCovered(low, high) ? 0f : 1f;
    }
}
