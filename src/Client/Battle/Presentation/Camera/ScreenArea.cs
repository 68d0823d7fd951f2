using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A part of the screen, in pixels from the upper left.</summary>
internal readonly record struct ScreenArea(Vector2 Low, Vector2 High)
{
    public static ScreenArea Whole => new(Vector2.Zero, new Vector2(Screen.Width, Screen.Height));

    public Vector2 Size => High - Low;

    private float Pixels => Size.X * Size.Y;

    /// <summary>Where a part of the interface lies; a text covers no more than its words.</summary>
    public static ScreenArea Of(UiObject part)
    {
        var (scale, room) = (Game.Current.Ui.ContentScale, new Vector2(part.Width, part.Height));
        var (start, size) = (Vector2.Zero, room);
        if (part is UiText text)
        {
            size = new Vector2(text.TextWidth, text.TextHeight);
            start = (room - size) * new Vector2((int)text.AlignX, (int)text.AlignY) / 2f;
        }
        var (one, other) = (part.ToRoot(start) * scale, part.ToRoot(start + size) * scale);
        return new ScreenArea(Vector2.Min(one, other), Vector2.Max(one, other));
    }

    /// <summary>The largest rectangle of the screen that none of <paramref name="covered"/> overlaps.</summary>
    public static ScreenArea LargestClearOf(IEnumerable<ScreenArea> covered)
    {
        List<ScreenArea> clear = [Whole];
        foreach (var part in covered)
        {
            var cut = clear.FindAll(area => area.Overlaps(part));
            clear.RemoveAll(area => area.Overlaps(part));
            foreach (var rest in cut.SelectMany(area => area.Around(part)))
                if (!clear.Exists(area => area.Contains(rest)))
                    clear.Add(rest);
        }
        return clear.MaxBy(area => area.Pixels);
    }

    public bool Overlaps(ScreenArea other) =>
        Low.X < other.High.X && High.X > other.Low.X && Low.Y < other.High.Y && High.Y > other.Low.Y;

    private bool Contains(ScreenArea other) => Vector2.Min(Low, other.Low) == Low && Vector2.Max(High, other.High) == High;

    /// <summary>What remains to the left, to the right, above and below of another area that overlaps this one.</summary>
    private IEnumerable<ScreenArea> Around(ScreenArea other) =>
        new[]
        {
            this with { High = High with { X = other.Low.X } },
            this with { Low = Low with { X = other.High.X } },
            this with { High = High with { Y = other.Low.Y } },
            this with { Low = Low with { Y = other.High.Y } },
        }.Where(area => area.Size is { X: > 0f, Y: > 0f });
}
