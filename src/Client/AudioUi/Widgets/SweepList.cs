using Engine;

namespace GameHost;

/// <summary>
/// A carousel: a row of items that is dragged sideways. The three items in the middle have their full size; their neighbours shrink, and
/// the others are packed closely at the sides.
/// </summary>
public sealed class SweepList : UiComponent
{
    private const float MinScale = 0.9f;
    private const float MaxScale = 1f;

    /// <summary>Speed of the packed items relative to the finger.</summary>
    private const float MinSpeed = 0.2f;
    private const float ItemWidth = 170f;
    private const float ChangeWidth = ItemWidth * MinScale;
    private const float MaxWidth = ItemWidth * 2f;
    private const int MiddleItemCount = 3;
    private const float Top = 30f;
    private const float SideGap = 20f;

    /// <summary>
    /// Distance by which the zones of the carousel, in which items have different sizes, are shifted to the left. It is needed because
    /// items are positioned by their left edges.
    /// </summary>
    private const float ZoneShift = 123f;

    /// <summary>Borders of the zones from left to right: items grow between p1 and p2, and shrink between p3 and p4.</summary>
    private float p1, p2, p3, p4;
    private float beforeMoveX;

    /// <summary>How far the finger has moved the row. Snapping does not change it.</summary>
    public float MoveOffset { get; set; }

    public UiPool itemPool { get; } = new();

    public void MoveItem()
    {
        foreach (var (index, item) in Children.Index())
        {
            var unpackedX = index * ItemWidth + MoveOffset;
            var x = unpackedX < p1 ? p1 + unpackedX * MinSpeed - SideGap : unpackedX > p4 ? p3 + unpackedX * MinSpeed + SideGap : unpackedX;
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
        _ = new UiSwipeDetector(this)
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

    /// <summary>Positions the items in the order of their tags, which hold their indices in the row.</summary>
    private void Refresh()
    {
        foreach (var item in Children)
            item.SetPosition(item.Tag * ItemWidth + p2, Top);
    }

    /// <summary>
    /// Moves the row of items with the finger, which is now at <paramref name="fingerX"/>. Ignored if an end of the row would reach the
    /// middle; the next accepted movement then includes this one.
    /// </summary>
    private void FollowFinger(float fingerX)
    {
        var movement = fingerX - beforeMoveX;
        if (Children.Count == 0 || (movement > 0f && Children[0].X > p2) || (movement < 0f && Children[^1].X < p3))
            return;
        MoveOffset += movement;
        MoveItem();
        beforeMoveX = fingerX;
    }

    private void Snap()
    {
        const float Packed = ItemWidth * MinScale * MinSpeed;
        if (Children.Count <= MiddleItemCount)
            return;
        var first = Children.Index().FirstOrDefault(child => child.Item.X >= p2 - ItemWidth / 2f).Index;
        foreach (var (index, item) in Children.Index())
        {
            var slot = index - first;
            if (slot < 0)
                PlaceItem(item, p1 + slot * Packed + SideGap, MinScale);
            else if (slot < MiddleItemCount)
                PlaceItem(item, p2 + slot * ItemWidth, MaxScale);
            else
                PlaceItem(item, p4 + (slot - MiddleItemCount) * Packed + SideGap, MinScale);
        }
    }
}
