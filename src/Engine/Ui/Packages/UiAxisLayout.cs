using System.Numerics;

namespace Engine;

/// <summary>
/// Where a package puts an object along one axis: so far from the start, from the end or from the middle of what holds it, which
/// also says how it follows when that changes its size.
/// </summary>
internal readonly record struct UiAxisLayout(float? Start, float? End, float? Middle, float? Length)
{
    /// <summary>The package says how long the object is; otherwise that is its own matter.</summary>
    public bool IsSized => Length is not null || (Start is not null && End is not null);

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

    /// <summary>The place that an object has now.</summary>
    public static UiAxisLayout FromBounds(float position, float length, UiAnchor anchor, float whole) => anchor switch
    {
        UiAnchor.Stretch => new UiAxisLayout(position, whole - position - length, null, null),
        UiAnchor.End => new UiAxisLayout(null, whole - position - length, null, length),
        UiAnchor.Centre => new UiAxisLayout(null, null, position - (whole - length) / 2f, length),
        _ => new UiAxisLayout(position, null, null, length),
    };

    /// <summary>What is not said is no number.</summary>
    public UiValue ToValue() =>
        new(new Vector4(Start ?? float.NaN, End ?? float.NaN, Middle ?? float.NaN, Length ?? float.NaN), "");

    public static UiAxisLayout FromValue(UiValue value)
    {
        return new UiAxisLayout(Said(value.Numbers.X), Said(value.Numbers.Y), Said(value.Numbers.Z), Said(value.Numbers.W));

        static float? Said(float number) => float.IsNaN(number) ? null : number;
    }
}
