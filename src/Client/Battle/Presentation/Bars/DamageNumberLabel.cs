using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Shows a damage or healing number above a soldier. Its transitions hide it when they end.</summary>
internal sealed class DamageNumberLabel(WorldUiPanel panel, UiComponent component, UiTransition? damage, UiTransition? heal)
{
    private readonly UiObject? damageText = component.Child("Text_Red"), healText = component.Child("title");
    private readonly UiPageController? colour = component.Controller("Ctrl_Color"), camp = component.Controller("Ctrl_Cool");
    private readonly FloatingText?[] texts = [TextOf(panel, component, "Text_Red"), TextOf(panel, component, "title")];

    public bool IsFree => !component.Visible;

    /// <summary>The change of health that the label shows or has shown last: negative for damage, positive for healing.</summary>
    public int Change { get; private set; }

    /// <summary>
    /// Shows damage (negative) or healing (positive) in the colour of the camp, given by the page of the health bar's "Ctrl_Cool".
    /// </summary>
    public void Show(int change, int campPage)
    {
        damage?.Stop();
        heal?.Stop();
        component.Visible = true;
        colour?.SelectedIndex = change > 0 ? 1 : 0;
        camp?.SelectedIndex = campPage;
        Write(change);
        (change > 0 ? heal : damage)?.Play();
        if (texts[change > 0 ? 1 : 0] is { } text)
            FieldTexts.Active.Add(text);
    }

    /// <summary>Adds a change to the number that is currently shown.</summary>
    public void Add(int change) => Write(Change + change);

    private static FloatingText? TextOf(WorldUiPanel panel, UiComponent place, string name) =>
        place.Child(name) is UiText words ? new FloatingText(panel, words) : null;

    private void Write(int change)
    {
        Change = change;
        (change > 0 ? healText : damageText)?.Text = change.ToString(CultureInfo.InvariantCulture);
    }
}
