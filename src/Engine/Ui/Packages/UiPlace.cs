using System.Numerics;

namespace Engine;

/// <summary>
/// Where a package puts an object along one axis: so far from the start, from the end or from the middle of what holds it, which
/// also says how it follows when that changes its size.
/// </summary>
internal readonly record struct UiPlace(float? Start, float? End, float? Middle, float? Length)
{
    /// <summary>The package says how long the object is; otherwise that is its own matter.</summary>
    public bool IsSized => Length is not null || (Start is not null && End is not null);

    public (float Position, float Length, UiAnchor Anchor) Within(float whole, float naturalLength)
    {
        var length = Length ?? naturalLength;
        if (Start is { } start && End is { } end)
            return (start, whole - start - end, UiAnchor.Stretch);
        if (End is { } fromEnd)
            return (whole - fromEnd - length, length, UiAnchor.End);
        if (Middle is { } fromMiddle)
            return ((whole - length) / 2f + fromMiddle, length, UiAnchor.Centre);
        return (Start ?? 0f, length, UiAnchor.Start);
    }

    /// <summary>The place that an object has now.</summary>
    public static UiPlace Of(float position, float length, UiAnchor anchor, float whole) => anchor switch
    {
        UiAnchor.Stretch => new UiPlace(position, whole - position - length, null, null),
        UiAnchor.End => new UiPlace(null, whole - position - length, null, length),
        UiAnchor.Centre => new UiPlace(null, null, position - (whole - length) / 2f, length),
        _ => new UiPlace(position, null, null, length),
    };

    /// <summary>What is not said is no number.</summary>
    public UiValue AsValue() =>
        new(new Vector4(Start ?? float.NaN, End ?? float.NaN, Middle ?? float.NaN, Length ?? float.NaN), "");

    public static UiPlace From(UiValue value)
    {
        return new UiPlace(Said(value.Numbers.X), Said(value.Numbers.Y), Said(value.Numbers.Z), Said(value.Numbers.W));

        static float? Said(float number) => float.IsNaN(number) ? null : number;
    }
}
