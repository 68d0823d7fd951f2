using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A rectangle on the screen, in pixels from the upper left.</summary>
internal readonly record struct ScreenRect(Vector2 Low, Vector2 High)
{
    public static ScreenRect Whole => new(Vector2.Zero, new Vector2(Screen.Width, Screen.Height));

    public Vector2 Size => High - Low;

    private float Pixels => Size.X * Size.Y;

    /// <summary>Returns the area that a part of the interface covers. For a text this is the area of its characters only.</summary>
    public static ScreenRect Of(UiObject part) => Of(part, Matrix3x2.CreateScale(Game.Current.Ui.ContentScale));

    /// <summary>
    /// Returns the area that a part of a panel in the scene covers. <see cref="WorldUiPanel.ToScreen"/> returns the matrix.
    /// </summary>
    public static ScreenRect Of(UiObject part, in Matrix3x2 toScreen)
    {
        var room = new Vector2(part.Width, part.Height);
        var (start, size) = (Vector2.Zero, room);
        if (part is UiText text)
        {
            size = new Vector2(text.TextWidth, text.TextHeight);
            start = (room - size) * new Vector2((int)text.AlignX, (int)text.AlignY) / 2f;
        }
        var (one, other) =
            (Vector2.Transform(part.ToRoot(start), toScreen), Vector2.Transform(part.ToRoot(start + size), toScreen));
        return new ScreenRect(Vector2.Min(one, other), Vector2.Max(one, other));
    }

    /// <summary>Returns the largest rectangle of the window that overlaps none of the <paramref name="covered"/> areas.</summary>
    public static ScreenRect FindLargestFree(IEnumerable<ScreenRect> covered)
    {
        List<ScreenRect> clear = [Whole];
        foreach (var part in covered)
        {
            var cut = clear.FindAll(rect => rect.Overlaps(part));
            clear.RemoveAll(rect => rect.Overlaps(part));
            foreach (var rest in cut.SelectMany(rect => rect.Subtract(part)))
                if (!clear.Exists(rect => rect.Contains(rest)))
                    clear.Add(rest);
        }
        return clear.MaxBy(rect => rect.Pixels);
    }

    public bool Overlaps(ScreenRect other) =>
        Low.X < other.High.X && High.X > other.Low.X && Low.Y < other.High.Y && High.Y > other.Low.Y;

    private bool Contains(ScreenRect other) => Vector2.Min(Low, other.Low) == Low && Vector2.Max(High, other.High) == High;

    /// <summary>
    /// Returns the parts of this area that another area leaves free: to its left, to its right, above and below it. They can overlap.
    /// </summary>
    private IEnumerable<ScreenRect> Subtract(ScreenRect other) =>
        new[]
        {
            this with { High = High with { X = other.Low.X } },
            this with { Low = Low with { X = other.High.X } },
            this with { High = High with { Y = other.Low.Y } },
            this with { Low = Low with { Y = other.High.Y } },
        }.Where(rect => rect.Size is { X: > 0f, Y: > 0f });
}
