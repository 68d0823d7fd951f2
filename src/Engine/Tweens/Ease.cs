namespace Engine;

/// <summary>Easing of a movement: "In" starts slowly, "Out" ends slowly, "InOut" does both.</summary>
public enum Ease
{
    Linear,
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    BackIn, BackOut, BackInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BounceIn, BounceOut, BounceInOut,
}

public static class EaseFunctions
{
    /// <summary>Number of variants that each shape of easing has in <see cref="Ease"/>: In, Out and InOut.</summary>
    private const int VariantsPerShape = 3;

    /// <summary>In the order of <see cref="Ease"/>.</summary>
    private enum EaseShape { Sine, Quad, Cubic, Quart, Expo, Back, Elastic, Bounce }

    /// <summary>Eased progress at the time <paramref name="t"/>, which runs from 0 to 1. Some shapes overshoot these limits.</summary>
    public static float At(this Ease ease, float t)
    {
        if (ease == Ease.Linear)
            return t;
        var shape = (EaseShape)((ease - Ease.SineIn) / VariantsPerShape);
        return ((ease - Ease.SineIn) % VariantsPerShape) switch
        {
            0 => In(shape, t),
            1 => 1f - In(shape, 1f - t),
            _ => t < 0.5f ? In(shape, t * 2f) / 2f : 1f - In(shape, 2f - t * 2f) / 2f,
        };
    }

    /// <summary>The "In" variant of each shape; the other variants mirror it.</summary>
    private static float In(EaseShape shape, float t) => shape switch
    {
        EaseShape.Sine => 1f - MathF.Cos(t * MathF.PI / 2f),
        EaseShape.Quad => t * t,
        EaseShape.Cubic => t * t * t,
        EaseShape.Quart => t * t * t * t,
        EaseShape.Expo => t == 0f ? 0f : MathF.Pow(2f, 10f * (t - 1f)),
        EaseShape.Back => t * t * (2.70158f * t - 1.70158f),
        EaseShape.Elastic => t is 0f or 1f ? t : -MathF.Pow(2f, 10f * (t - 1f)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => 1f - Bounce(1f - t),
    };

    private static float Bounce(float t)
    {
        const float Steepness = 7.5625f;
        return t switch
        {
            < 1f / 2.75f => Steepness * t * t,
            < 2f / 2.75f => Steepness * Square(t - 1.5f / 2.75f) + 0.75f,
            < 2.5f / 2.75f => Steepness * Square(t - 2.25f / 2.75f) + 0.9375f,
            _ => Steepness * Square(t - 2.625f / 2.75f) + 0.984375f,
        };

        static float Square(float x) => x * x;
    }
}
