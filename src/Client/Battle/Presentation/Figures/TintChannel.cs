using Engine;

namespace GameHost;

/// <summary>
/// One colour on a figure: it comes in, stays, and goes again. A channel that <paramref name="fades"/> takes the figure to the opacity of
/// its colour with it.
/// </summary>
internal sealed class TintChannel(FigureMaterials figureMaterials, string colorProperty, string blendProperty, bool fades)
{
    private float change, stay, revert, hold;
    private float changeTime, revertTime, alpha;

    /// <summary>What it is running; nothing while it is free.</summary>
    public EColorType Type { get; private set; }

    /// <summary>The times are seconds; for <paramref name="holdTime"/> it stays occupied after the colour has gone.</summary>
    public void Begin(EColorType type, Color color, (float Change, float Stay, float Revert) times, float holdTime)
    {
        (Type, alpha, hold) = (type, color.A, holdTime);
        (change, stay, revert) = times;
        (changeTime, revertTime) = (change, revert);
        figureMaterials.SetColor(colorProperty, color);
    }

    public void Step(float seconds)
    {
        if (Type == EColorType.ENoneColor)
            return;
        if (change >= 0f)
            Blend(1f - FractionLeft(change -= seconds, changeTime));
        else if (stay >= 0f)
            stay -= seconds;
        else if (revert >= 0f)
            Blend(FractionLeft(revert -= seconds, revertTime));
        else if ((hold -= seconds) < 0f || fades)
            Type = EColorType.ENoneColor;
    }

    public void Clear()
    {
        if (Type != EColorType.ENoneColor)
            Blend(0f);
        Type = EColorType.ENoneColor;
    }

    /// <summary>Of no time at all nothing is left.</summary>
    private static float FractionLeft(float left, float whole) => whole > 0f ? MathF.Max(left, 0f) / whole : 0f;

    private void Blend(float fraction)
    {
        figureMaterials.SetFloat(blendProperty, fraction);
        if (fades)
            figureMaterials.SetOpacity(float.Lerp(1f, alpha, fraction));
    }
}
