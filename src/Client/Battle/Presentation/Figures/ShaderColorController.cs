using Engine;
using static GameHost.EColorType;

namespace GameHost;

/// <summary>
/// Tints and fades a soldier. There are three channels: the flash of a hit, morale, and skills or death. The template defines the colours
/// and durations.
/// </summary>
public sealed partial class ShaderColorController : Component
{
    private const string HitProperty = "_Color1";
    private const float FadeSeconds = 1f;

    /// <summary>The glow of soldiers in the area at which a skill is aimed pulses between this colour and StrongestGlow.</summary>
    private static readonly Color WeakestGlow = new(0.25f, 0.24f, 0.12f), StrongestGlow = new(0.75f, 0.72f, 0.5f);

    private const float GlowPulsesPerSecond = 2f;

    private FigureMaterialSetter setter;
    private Color[] colors = [];
    private TimedFigureTint morale = null!, actionTint = null!;
    private EColorType hitType;
    private int hitStage;
    private float hitTimeLeft;

    /// <summary>Current opacity of a running fade; null when none is running.</summary>
    private float? fadeIn, fadeOut;

    /// <summary>Starts a tint, unless another of the same or a higher priority is running.</summary>
    public void SetColorChange(EColorType nColorType)
    {
        if (!HasPriority(nColorType))
            return;
        var n = (int)nColorType;
        var times = (mChangeTimes[n], mStayTimes[n], mRevertTimes[n]);
        if (nColorType == EHitColor)
            ShowHitColor(0);
        else if (nColorType is EMoraleUpColor or EMoraleDownColor)
            morale.Begin(nColorType, colors[n], times, mMaxDelayTime);
        else if (nColorType is not (EPoisonColor or EFrozenColor) && nColorType > actionTint.Type)
            actionTint.Begin(nColorType, colors[n], times, holdTime: 0f);
    }

    /// <summary>Handles an event of the soldier's clips. Its int is the <see cref="EColorType"/>.</summary>
    public void OnColorChangeByAction(AnimationEvent clipEvent) => SetColorChange((EColorType)clipEvent.Int);

    public void UpdateColorChange()
    {
        if (hitType == EHitColor && (hitTimeLeft -= Time.Delta) <= 0f)
            ShowHitColor(hitStage + 1);
        morale.Step(Time.Delta);
        actionTint.Step(Time.Delta);
    }

    /// <summary>Fades the soldier in from invisible.</summary>
    public void SetAlphaFadeIn() => setter.SetOpacity((fadeIn = 0f).Value);

    /// <summary>Fades the soldier out until it is invisible.</summary>
    public void SetAlphaFadeOut() => setter.SetOpacity((fadeOut = 1f).Value);

    /// <summary>Ends the highlight of <see cref="SetSelectRenderQueue"/>.</summary>
    public void SetRenderQueueInit() => SetHighlight(FigureMaterialSetter.PlainQueue, Color.Black);

    /// <summary>
    /// Highlights a soldier in the area at which a skill is aimed. The soldier glows, because a crowd hides the marker on the ground.
    /// </summary>
    public void SetSelectRenderQueue()
    {
        var pulse = 0.5f - 0.5f * MathF.Cos(Time.RealNow * GlowPulsesPerSecond * MathF.Tau);
        SetHighlight(FigureMaterialSetter.FrontQueue, Color.Lerp(WeakestGlow, StrongestGlow, pulse));
    }

    /// <summary>Does nothing: morale is shown by <see cref="SetColorChange"/>. Kept for older scripts.</summary>
    public void SetMoraleTwinkleUpBegin() { }

    /// <inheritdoc cref="SetMoraleTwinkleUpBegin"/>
    public void SetMoraleTwinkleDownBegin() { }

    /// <summary>Removes all tints and fades. Otherwise a reused model could still be transparent from its last fade.</summary>
    internal void Clear()
    {
        morale.Clear();
        actionTint.Clear();
        hitType = ENoneColor;
        fadeIn = null;
        fadeOut = null;
        setter.SetColor(HitProperty, Color.Black);
        setter.SetOpacity(1f);
    }

    protected override void OnCreate()
    {
        colors =
        [
            mNoneColor, mHitColor, mMoraleUpColor, mMoraleDownColor, mUseSkill1Color,
            mUseSkill2Color, mUseSkill3Color, mPoisonColor, mFrozenColor, mDeadColor,
        ];
        setter = new FigureMaterialSetter(Owner);
        morale = new TimedFigureTint(setter, "_Color2", "_Change_Value2", fades: false);
        actionTint = new TimedFigureTint(setter, "_Color3", "_Change_Value1", fades: true);
        SetRenderQueueInit();
    }

    protected override void OnFrame()
    {
        UpdateColorChange();
        Fade(ref fadeIn, to: 1f, Time.Delta / FadeSeconds);
        Fade(ref fadeOut, to: 0f, -Time.Delta / FadeSeconds);
    }

    private void Fade(ref float? reached, float to, float by)
    {
        if (reached is not { } before)
            return;
        var now = Math.Clamp(before + by, 0f, 1f);
        setter.SetOpacity(now);
        reached = now == to ? null : now;
    }

    /// <summary>
    /// Whether a tint of this type may start. The model must define it, and its priority must be higher than that
    /// of the running tint: that for morale if there is one, else that for a skill or death, else that for a hit.
    /// </summary>
    private bool HasPriority(EColorType type)
    {
        var running = morale.Type != ENoneColor ? morale.Type : actionTint.Type != ENoneColor ? actionTint.Type : hitType;
        var known = Math.Min(Math.Min(mChangeTimes.Length, mStayTimes.Length), Math.Min(mRevertTimes.Length, colors.Length));
        return type > running && (int)type < known;
    }

    /// <summary>
    /// Shows one of the colours that make up the flash of a hit, in which they follow each other.
    /// An index after the last colour ends the flash.
    /// </summary>
    private void ShowHitColor(int index)
    {
        var hasColor = index < Math.Min(mHitColors.Length, mHitColorsDelayTimes.Length);
        (hitType, hitStage) = (hasColor ? EHitColor : ENoneColor, index);
        hitTimeLeft = hasColor ? mHitColorsDelayTimes[index] : 0f;
        setter.SetColor(HitProperty, hasColor ? mHitColors[index] : Color.Black);
    }

    private void SetHighlight(int queue, Color glow)
    {
        setter.SetQueue(queue);
        setter.SetColor(HitProperty, glow);
    }
}
