/*
 * Turns each frame's input into calls on the interface objects under the fingers and the pointer.
 * Run handles the fingers first, then hover and wheel, so these two hit-test the interface as the
 * touch callbacks left it. A touch that begins on an object stays in a list, looked up by finger
 * number, until that finger's Ended phase.
 */
using System.Numerics;

namespace Engine;

/// <summary>Passes the touches of each frame to the interface objects below them.</summary>
internal sealed class UiTouchDispatcher(UiRoot root)
{
    private readonly List<UiTouch> touches = [];
    private UiButton? hovered;

    public void Run()
    {
        foreach (var finger in Input.Touches)
            if (!finger.IsWheel)
                UpdateFinger(finger);
        Hover(Input.Pointer is { } pointer ? ButtonAround(root.HitTestScreen(pointer)) : null);
        if (Input.Wheel != 0f && Input.Pointer is { } at)
            OnWheel(root.HitTestScreen(at), Input.Wheel);
    }

    private static void OnWheel(UiObject? target, float wheel)
    {
        // Climbs from the innermost object; a scroller whose OnWheel returns false leaves the
        // wheel to the next one further out.
        for (; target is not null; target = target.Parent)
            if (target is UiComponent { Scroller: { } scroller } && scroller.OnWheel(wheel))
                return;
    }

    private static UiButton? ButtonAround(UiObject? under)
    {
        while (under is not null and not UiButton)
            under = under.Parent;
        return (UiButton?)under;
    }

    private void UpdateFinger(Touch finger)
    {
        var position = root.FromScreen(finger.Position);
        var touch = touches.Find(t => t.Finger == finger.Finger);
        switch (finger.Phase)
        {
            case TouchPhase.Began:
                Begin(finger.Finger, position);
                break;
            case TouchPhase.Ended when touch is not null:
                touches.Remove(touch);
                // The last movement is delivered before the end, so an object can still claim the
                // touch here, which prevents the click.
                touch.MoveTo(position);
                touch.End(root.HitTest(position));
                break;
            // Also reached by an Ended finger without a touch, for example one that went down
            // beside all objects; nothing happens then.
            default:
                touch?.MoveTo(position);
                break;
        }
    }

    private void Begin(int finger, Vector2 position)
    {
        var target = root.HitTest(position);
        // Comes before the null check, so a touch that hits nothing is passed on too, as null.
        root.FocusTouched(target);
        if (target is null)
            return;
        var touch = new UiTouch(finger, position, target);
        touches.Add(touch);
        touch.Begin();
    }

    private void Hover(UiButton? button)
    {
        if (button == hovered)
            return;
        hovered?.SetHovered(false);
        hovered = button;
        hovered?.SetHovered(true);
    }
}
