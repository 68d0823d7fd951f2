using Engine;

namespace GameHost;

/// <summary>
/// A tint of a figure: it appears, stays and disappears. With <paramref name="fades"/> the figure also changes
/// to the opacity of the colour.
/// </summary>
internal sealed class TimedFigureTint(FigureMaterialSetter setter, string colorProperty, string blendProperty, bool fades)
{
    private float change, stay, revert, hold;
    private float changeTime, revertTime, alpha;

    /// <summary>The running tint; <c>ENoneColor</c> while the channel is free.</summary>
    public EColorType Type { get; private set; }

    /// <summary>
    /// Starts a tint of the figure, which appears, stays and disappears within the given <paramref name="times"/> in seconds. Unless it
    /// fades the figure, it counts as running for another <paramref name="holdTime"/> seconds, which keeps tints of lower priority away.
    /// </summary>
    public void Begin(EColorType type, Color color, (float Change, float Stay, float Revert) times, float holdTime)
    {
        Type = type;
        alpha = color.A;
        hold = holdTime;
        change = changeTime = times.Change;
        stay = times.Stay;
        revert = revertTime = times.Revert;
        setter.SetColor(colorProperty, color);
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

    /// <summary>Returns how much of a duration is left, as a fraction from 0 to 1; 0 if the duration itself is 0.</summary>
    private static float FractionLeft(float left, float whole) => whole > 0f ? MathF.Max(left, 0f) / whole : 0f;

    private void Blend(float fraction)
    {
        setter.SetFloat(blendProperty, fraction);
        if (fades)
            setter.SetOpacity(float.Lerp(1f, alpha, fraction));
    }
}
