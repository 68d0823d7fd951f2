using System.Numerics;

namespace Engine;

/// <summary>
/// Position and length of an object along one axis, as a package defines it: distances from the start, the end or the middle of the parent.
/// These also determine how the object follows when the parent is resized.
/// </summary>
internal readonly record struct UiAxisPlacement(float? Start, float? End, float? Middle, float? Length)
{
    /// <summary>Whether the package defines the object's length along this axis. If not, the object keeps its natural length.</summary>
    public bool HasDefinedLength => Length is not null || (Start is not null && End is not null);

    public (float Position, float Length, UiAnchor Anchor) Resolve(float parentLength, float naturalLength)
    {
        var length = Length ?? naturalLength;
        if (Start is { } start && End is { } end)
            return (start, parentLength - start - end, UiAnchor.Stretch);
        if (End is { } fromEnd)
            return (parentLength - fromEnd - length, length, UiAnchor.End);
        if (Middle is { } fromMiddle)
            return ((parentLength - length) / 2f + fromMiddle, length, UiAnchor.Centre);
        return (Start ?? 0f, length, UiAnchor.Start);
    }

    /// <summary>
    /// Creates the placement that gives an object its current position, length and anchor in a parent of the given length.
    /// </summary>
    public static UiAxisPlacement FromBounds(float position, float length, UiAnchor anchor, float parentLength) => anchor switch
    {
        UiAnchor.Stretch => new UiAxisPlacement(position, parentLength - position - length, null, null),
        UiAnchor.End => new UiAxisPlacement(null, parentLength - position - length, null, length),
        UiAnchor.Centre => new UiAxisPlacement(null, null, position - (parentLength - length) / 2f, length),
        _ => new UiAxisPlacement(position, null, null, length),
    };

    /// <summary>
    /// Stores the four numbers of the placement in a property value, so that pages can change it. Undefined numbers become NaN.
    /// </summary>
    public UiPropertyValue ToValue() =>
        new(new Vector4(Start ?? float.NaN, End ?? float.NaN, Middle ?? float.NaN, Length ?? float.NaN), "");

    public static UiAxisPlacement FromValue(UiPropertyValue value)
    {
        return new UiAxisPlacement(
            ToNullable(value.Numbers.X), ToNullable(value.Numbers.Y), ToNullable(value.Numbers.Z), ToNullable(value.Numbers.W));

        static float? ToNullable(float number) => float.IsNaN(number) ? null : number;
    }
}
