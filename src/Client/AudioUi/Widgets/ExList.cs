/*
 * Stacks items downwards and keeps the background as large as the stack plus its margins. Changes
 * to width, margins or items end in FitBackground, but positions are calculated only in Insert. A
 * later SetBound therefore resizes the background without moving items already added.
 */
using Engine;

namespace GameHost;

/// <summary>
/// A vertical stack of components over a background that grows with them. Items are positioned when they are added, and then stay there.
/// </summary>
public sealed class ExList : UiComponent
{
    public UiImageOrComponentView background = null!;
    public List<UiComponent> items = [];
    public float ItemWidth;
    public float boundTop, boundBottom, boundLeft, boundRight;

    public float ItemCount => items.Count;

    private float StackHeight => items.Sum(item => item.Height);

    public void SetWidth(float width)
    {
        ItemWidth = width;
        FitBackground();
    }

    public void SetBound(float top, float bottom, float left, float right)
    {
        boundTop = top;
        boundBottom = bottom;
        boundLeft = left;
        boundRight = right;
        FitBackground();
    }

    public void SetBackground(string url) => background.Url = url;

    public void Insert(UiComponent item)
    {
        // The height is summed before the item joins the list, so it covers only the items above.
        // With boundTop 10 and two items of heights 20 and 30, the third is placed at 60.
        Add(item).SetPosition(boundLeft, boundTop + StackHeight);
        items.Add(item);
        FitBackground();
    }

    public void Clear()
    {
        items.ForEach(item => item.Dispose());
        items.Clear();
        FitBackground();
    }

    protected override void OnBuilt()
    {
        background = Child<UiImageOrComponentView>("background")
            ?? throw new InvalidDataException("A stretching list must contain a loader named \"background\".");
        SetWidth(background.Width);
    }

    private void FitBackground() => background.SetSize(ItemWidth + boundLeft + boundRight, boundTop + boundBottom + StackHeight);
}
