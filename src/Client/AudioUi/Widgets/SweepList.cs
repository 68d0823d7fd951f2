using Engine;

namespace GameHost;

/// <summary>
/// A carousel: a row that is dragged sideways. Three items stand in the middle at their full size; those beside them shrink, and
/// the rest are packed at the sides.
/// </summary>
public sealed class SweepList : UiComponent
{
    private const float MinScale = 0.9f;
    private const float MaxScale = 1f;

    /// <summary>The packed items follow the finger at this part of its speed.</summary>
    private const float MinSpeed = 0.2f;
    private const float ItemWidth = 170f;
    private const float ChangeWidth = ItemWidth * MinScale;
    private const float MaxWidth = ItemWidth * 2f;
    private const int InMiddle = 3;
    private const float Top = 30f;
    private const float SideGap = 20f;

    /// <summary>Items are placed by their left edges, so the zones lie this far left of the middle.</summary>
    private const float ZoneShift = 123f;

    /// <summary>From left to right: items grow from p1 to p2, and shrink from p3 to p4.</summary>
    private float p1, p2, p3, p4;
    private float beforeMoveX;

    /// <summary>How far the finger has moved the row. Snapping leaves it as it is.</summary>
    public float MoveOffset { get; set; }

    public UiPool itemPool { get; } = new();

    public void MoveItem()
    {
        foreach (var (index, item) in Children.Index())
        {
            var free = index * ItemWidth + MoveOffset;
            var x = free < p1 ? p1 + free * MinSpeed - SideGap : free > p4 ? p3 + free * MinSpeed + SideGap : free;
            PlaceItem(item, x, float.Lerp(MinScale, MaxScale, Math.Clamp(MathF.Min(x - p1, p4 - x) / ChangeWidth, 0f, 1f)));
        }
    }

    public UiObject? GetFromPool(string url) => itemPool.Get(url);

    public UiObject? AddItemFromPool(string url)
    {
        if (GetFromPool(url) is not { } item)
            return null;
        Add(item).SetPivot(0.5f, 0.5f);
        Refresh();
        return item;
    }

    public void RemoveChildToPool(UiObject child) => itemPool.Return(child);

    public void RemoveChildToPoolAt(int index)
    {
        RemoveChildToPool(Children[index]);
        Refresh();
    }

    public void RemoveChildrenToPool(int beginIndex = 0, int endIndex = -1)
    {
        var last = endIndex < 0 || endIndex >= Children.Count ? Children.Count - 1 : endIndex;
        for (var i = beginIndex; i <= last; i++)
            RemoveChildToPoolAt(beginIndex);
    }

    protected override void OnBuilt()
    {
        p1 = (Width - MaxWidth) / 2f - ChangeWidth - ZoneShift;
        p2 = p1 + ChangeWidth;
        p3 = p2 + MaxWidth;
        p4 = p3 + ChangeWidth;
        _ = new UiSwipe(this)
        {
            Began = swipe => beforeMoveX = swipe.Position.X,
            Moved = swipe => FollowFinger(swipe.Position.X),
            Ended = _ => Snap(),
        };
    }

    protected override void OnDisposed()
    {
        itemPool.Clear();
        base.OnDisposed();
    }

    private static void PlaceItem(UiObject item, float x, float scale)
    {
        item.X = x;
        item.SetScale(scale, scale);
    }

    /// <summary>The tag of an item is its place in the row.</summary>
    private void Refresh()
    {
        foreach (var item in Children)
            item.SetPosition(item.Tag * ItemWidth + p2, Top);
    }

    /// <summary>Neither end of the row comes into the middle. A move that is refused is made up for by the next one that is not.</summary>
    private void FollowFinger(float fingerX)
    {
        var way = fingerX - beforeMoveX;
        if (Children.Count == 0 || (way > 0f && Children[0].X > p2) || (way < 0f && Children[^1].X < p3))
            return;
        MoveOffset += way;
        MoveItem();
        beforeMoveX = fingerX;
    }

    private void Snap()
    {
        const float Packed = ItemWidth * MinScale * MinSpeed;
        if (Children.Count <= InMiddle)
            return;
        var first = Children.Index().FirstOrDefault(child => child.Item.X >= p2 - ItemWidth / 2f).Index;
        foreach (var (index, item) in Children.Index())
        {
            var slot = index - first;
            if (slot < 0)
                PlaceItem(item, p1 + slot * Packed + SideGap, MinScale);
            else if (slot < InMiddle)
                PlaceItem(item, p2 + slot * ItemWidth, MaxScale);
            else
                PlaceItem(item, p4 + (slot - InMiddle) * Packed + SideGap, MinScale);
        }
    }
}
