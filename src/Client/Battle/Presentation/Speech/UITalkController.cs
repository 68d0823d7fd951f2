using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A speech bubble.</summary>
public sealed class UITalkController : Component
{
    private UiObject? label;
    private FloatingText? bubble;
    private Routine? timer;

    /// <summary>Attaches the bubble to a soldier. Its size does not depend on that of the soldier.</summary>
    public void SetTalkParent(SceneObject? parent)
    {
        Owner.Parent = parent;
        Owner.LocalPosition = Vector3.Zero;
        Owner.Scale = Vector3.One;
    }

    /// <summary>
    /// Shows a text for <paramref name="nDuration"/> seconds and then calls <paramref name="callback"/>. A previous text is replaced
    /// without calling its callback.
    /// </summary>
    public void SetTalkText(string? text, float nDuration, Action? callback)
    {
        if (label is null)
            return;
        StopRoutine(timer);
        label.Text = text ?? "";
        timer = StartRoutine(Yielders.RunAfterDelay(nDuration, callback));
        if (bubble is not null)
            FieldTexts.Active.Add(bubble, comesFirst: true);
    }

    protected override void OnCreate()
    {
        var panel = Owner.Get<WorldUiPanel>();
        panel?.FacesCamera = true;
        label = panel?.Content?.Child("Talk_Text");
        label?.Text = "";
        if (panel?.Content?.Child("bubble") is { Parent.Parent: not null } whole)
            bubble = new FloatingText(panel, whole);
    }
}
