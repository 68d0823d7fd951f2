using System.Numerics;

namespace Engine;

/// <summary>Layout of a list: a column, a row, or a grid with as many items per line as fit.</summary>
public enum UiListLayoutKind { Column, Row, Grid }

/// <summary>
/// A scrollable list. Either add items one by one, or set <see cref="ItemShown"/> and <see cref="ItemCount"/>. In the latter case the list
/// creates objects only for visible items, which must all have the same size, and fills them when they come into view.
/// </summary>
public sealed class UiList : UiComponent
{
    private readonly UiPool pool = new();
    private readonly List<Vector2> itemPositions = [];
    private readonly SortedDictionary<int, UiObject> visibleItems = [];
    private Vector2? ownItemSize;
    private int count;
    private int selectedIndex = -1;

    public UiList()
    {
        Clips = true;
        IsOpaque = true;
        Flow = UiListLayoutKind.Column;
    }

    /// <summary>Address of the package item that is created for each entry of the list, "ui://package/item".</summary>
    public string ItemAddress { get; set; } = "";

    public UiListLayoutKind Flow
    {
        get;
        set
        {
            field = value;
            Scroller = new UiScroller(this, sideways: value == UiListLayoutKind.Row);
        }
    }

    public float GapX { get; set; }

    public float GapY { get; set; }

    /// <summary>Width of the items in a list with <see cref="ItemShown"/>; 0 for their natural width.</summary>
    public float ItemWidth { get; private set; }

    /// <summary>
    /// Height of each item if the list fills its items by <see cref="ItemShown"/>; 0 for the height that the package defines.
    /// </summary>
    public float ItemHeight { get; private set; }

    /// <summary>Whether scrolling by the player always stops at the start of an item, or at the end of the list.</summary>
    public bool Snaps { get; set; }

    /// <summary>Called to fill an item that has come into view, with its index and object.</summary>
    public Action<int, UiObject>? ItemShown { get; set; }

    /// <summary>Returns the address of the package item for each index, for lists with several kinds of items.</summary>
    public Func<int, string>? ItemKind { get; set; }

    /// <summary>Called with the index of the clicked item, unless an object inside it handles the click.</summary>
    public Action<int>? ItemClicked { get; set; }

    public int ItemCount
    {
        get => ItemShown is null ? Children.Count : count;
        set
        {
            count = value;
            Refresh();
        }
    }

    /// <summary>
    /// Index of the selected item; −1 for none. Clicking an item selects it. If the item is a button, it is shown as pressed.
    /// </summary>
    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            selectedIndex = value;
            UpdateSelection();
        }
    }

    /// <summary>Index of the first item that is at least partly visible.</summary>
    public int FirstInView
    {
        get
        {
            UpdateContentSize();
            var first = 0;
            while (first < itemPositions.Count - 1 && MainAxisLength(itemPositions[first] + SizeOf(first)) <= Scroller!.Position + 1f)
                first++;
            return first;
        }
    }

    /// <summary>
    /// Adds an item to the end of the list and returns it. It is created from <see cref="ItemAddress"/> unless another address is given.
    /// Reuses an item that was removed, if possible.
    /// </summary>
    public UiObject? AddItem(string address = "")
    {
        var item = pool.Get(address.Length > 0 ? address : ItemAddress);
        if (item is not null)
            Add(item);
        return item;
    }

    /// <summary>Removes an item from the list, and keeps it so that <see cref="AddItem"/> can reuse it.</summary>
    public void RemoveItem(UiObject item) => pool.Return(item);

    public void RemoveItems()
    {
        visibleItems.Clear();
        (count, selectedIndex) = (0, -1);
        foreach (var item in Children.ToArray())
            pool.Return(item);
    }

    public void SetItemSize(float width, float height)
    {
        (ItemWidth, ItemHeight) = (width, height);
        Refresh();
    }

    /// <summary>Fills all visible items again, after their data has changed.</summary>
    public void Refresh()
    {
        // In reverse order, so that the pool gives each item its old object again: the player may be touching it.
        foreach (var item in visibleItems.Values.Reverse())
            pool.Return(item);
        visibleItems.Clear();
    }

    /// <summary>Scrolls until the item is the first visible one, or the end of the list is reached.</summary>
    public void ScrollTo(int index, bool animated = true)
    {
        UpdateContentSize();
        if (index >= 0 && index < itemPositions.Count)
            Scroller!.MoveTo(MainAxisLength(itemPositions[index]), animated);
    }

    protected internal override bool OnClicked(UiTouch touch)
    {
        var item = touch.Target;
        while (item is not null && item.Parent != this)
            item = item.Parent;
        if (item is null)
            return base.OnClicked(touch);
        SelectedIndex = ItemShown is null ? IndexOf(item) : visibleItems.First(i => i.Value == item).Key;
        ItemClicked.Call(selectedIndex, this);
        return true;
    }

    protected override void OnDisposed()
    {
        base.OnDisposed();
        pool.Clear();
    }

    private float MainAxisLength(Vector2 size) => Flow == UiListLayoutKind.Row ? size.X : size.Y;

    private Vector2 SizeOf(int index)
    {
        if (ItemShown is null)
            return index < Children.Count ? new Vector2(Children[index].Width, Children[index].Height) : default;
        var own = ownItemSize ??= MeasureItem();
        return new Vector2(ItemWidth > 0f ? ItemWidth : own.X, ItemHeight > 0f ? ItemHeight : own.Y);
    }

    private Vector2 MeasureItem()
    {
        if (pool.Get(ItemKind?.Invoke(0) ?? ItemAddress) is not { } item)
            return Vector2.One;
        pool.Return(item);
        return new Vector2(item.Width, item.Height);
    }

    /// <summary>
    /// Recalculates the positions of all items and the length of the list. If the list fills its items by <see cref="ItemShown"/>, also
    /// creates those that have come into view and removes the others.
    /// </summary>
    private protected override void UpdateContentSize()
    {
        itemPositions.Clear();
        var next = Vector2.Zero;
        var end = Vector2.Zero;
        for (var i = 0; i < ItemCount; i++)
        {
            var size = SizeOf(i);
            if (Flow == UiListLayoutKind.Grid && next.X > 0f && next.X + size.X > Width)
                next = new Vector2(0f, end.Y + GapY);
            itemPositions.Add(next);
            end = Vector2.Max(end, next + size);
            next = Flow == UiListLayoutKind.Column ? new Vector2(0f, end.Y + GapY) : new Vector2(next.X + size.X + GapX, next.Y);
        }
        Scroller!.ContentLength = MainAxisLength(end);
        Scroller.ClampPosition();
        // The first position above 0 is the start of the second line, also in a grid.
        Scroller.SnapLength = Snaps ? MainAxisLength(itemPositions.Find(position => MainAxisLength(position) > 0f)) : 0f;
        if (ItemShown is null)
            for (var i = 0; i < itemPositions.Count; i++)
                Children[i].SetPosition(itemPositions[i].X, itemPositions[i].Y);
        else
            ShowItemsInView();
    }

    private void ShowItemsInView()
    {
        var view = MainAxisLength(new Vector2(Width, Height));
        for (var i = 0; i < itemPositions.Count; i++)
        {
            var start = MainAxisLength(itemPositions[i]) - Scroller!.Position;
            var isInView = start < view && start + MainAxisLength(SizeOf(i)) > 0f;
            var isShown = visibleItems.TryGetValue(i, out var item);
            if (isInView && isShown)
                item!.SetPosition(itemPositions[i].X, itemPositions[i].Y);
            else if (isInView)
                ShowItem(i);
            else if (visibleItems.Remove(i))
                pool.Return(item!);
        }
    }

    private void ShowItem(int index)
    {
        if (pool.Get(ItemKind?.Invoke(index) ?? ItemAddress) is not { } item)
            return;
        visibleItems[index] = item;
        Add(item);
        var size = SizeOf(index);
        item.SetPosition(itemPositions[index].X, itemPositions[index].Y);
        item.SetSize(size.X, size.Y);
        UpdateSelection(item, index);
        try
        {
            ItemShown!(index, item);
        }
        catch (Exception exception)
        {
            Log.Failure($"item {index} of the list \"{Name}\"", exception);
        }
    }

    private void UpdateSelection()
    {
        if (ItemShown is null)
            for (var i = 0; i < Children.Count; i++)
                UpdateSelection(Children[i], i);
        else
            foreach (var (index, item) in visibleItems)
                UpdateSelection(item, index);
    }

    private void UpdateSelection(UiObject item, int index)
    {
        if (item is UiButton button)
            button.Selected = index == selectedIndex;
    }
}
