using Engine;
using static GameHost.EColorType;

namespace GameHost;

/// <summary>
/// Tints and fades a soldier. There are three channels: the flash of a hit, the colour of his morale, and that of a skill or of his
/// death. The template says which colours, and how long they take.
/// </summary>
public sealed partial class ShaderColorController : Component
{
    private const string HitProperty = "_Color1";
    private const float FadeSeconds = 1f;

    /// <summary>The glow of soldiers in the area of an aimed skill pulses between these two.</summary>
    private static readonly Color WeakestGlow = new(0.25f, 0.24f, 0.12f), StrongestGlow = new(0.75f, 0.72f, 0.5f);

    private const float GlowPulsesPerSecond = 2f;

    private FigureMaterials figureMaterials;
    private Color[] colors = [];
    private TintChannel morale = null!, deed = null!;
    private EColorType hitType;
    private int hitStage;
    private float hitTimeLeft;

    /// <summary>The opacity that a fade has reached; null when it does not run.</summary>
    private float? fadeIn, fadeOut;

    /// <summary>Starts a tint, unless one that ranks as high is running.</summary>
    public void SetColorChange(EColorType nColorType)
    {
        if (!Admits(nColorType))
            return;
        var n = (int)nColorType;
        var times = (mChangeTimes[n], mStayTimes[n], mRevertTimes[n]);
        if (nColorType == EHitColor)
            ShowHitColor(0);
        else if (nColorType is EMoraleUpColor or EMoraleDownColor)
            morale.Begin(nColorType, colors[n], times, mMaxDelayTime);
        else if (nColorType is not (EPoisonColor or EFrozenColor) && nColorType > deed.Type)
            deed.Begin(nColorType, colors[n], times, holdTime: 0f);
    }

    /// <summary>An event of his clips; its int is the tint.</summary>
    public void OnColorChangeByAction(AnimationEvent sent) => SetColorChange((EColorType)sent.Int);

    public void UpdateColorChange()
    {
        if (hitType == EHitColor && (hitTimeLeft -= Time.Delta) <= 0f)
            ShowHitColor(hitStage + 1);
        morale.Step(Time.Delta);
        deed.Step(Time.Delta);
    }

    public void SetAlphaFadeIn() => figureMaterials.SetOpacity((fadeIn = 0f).Value);

    public void SetAlphaFadeOut() => figureMaterials.SetOpacity((fadeOut = 1f).Value);

    public void SetRenderQueueInit() => StandOut(FigureMaterials.PlainQueue, Color.Black);

    /// <summary>He is within the aim of a skill. He glows, because a crowd hides the marker on the ground.</summary>
    public void SetSelectRenderQueue()
    {
        var pulse = 0.5f - 0.5f * MathF.Cos(Time.RealNow * GlowPulsesPerSecond * MathF.Tau);
        StandOut(FigureMaterials.FrontQueue, Color.Lerp(WeakestGlow, StrongestGlow, pulse));
    }

    /// <summary>Older scripts ask for it; morale shows by <see cref="SetColorChange"/>.</summary>
    public void SetMoraleTwinkleUpBegin() { }

    /// <inheritdoc cref="SetMoraleTwinkleUpBegin"/>
    public void SetMoraleTwinkleDownBegin() { }

    /// <summary>Makes him look as his template does: a model that is used again must not come back as the ghost that it left as.</summary>
    internal void Clear()
    {
        morale.Clear();
        deed.Clear();
        (hitType, fadeIn, fadeOut) = (ENoneColor, null, null);
        figureMaterials.SetColor(HitProperty, Color.Black);
        figureMaterials.SetOpacity(1f);
    }

    protected override void OnCreate()
    {
        colors =
        [
            mNoneColor, mHitColor, mMoraleUpColor, mMoraleDownColor, mUseSkill1Color,
            mUseSkill2Color, mUseSkill3Color, mPoisonColor, mFrozenColor, mDeadColor,
        ];
        figureMaterials = new FigureMaterials(Owner);
        morale = new TintChannel(figureMaterials, "_Color2", "_Change_Value2", fades: false);
        deed = new TintChannel(figureMaterials, "_Color3", "_Change_Value1", fades: true);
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
        figureMaterials.SetOpacity(now);
        reached = now == to ? null : now;
    }

    /// <summary>It must outrank the first channel that is occupied, in the order morale, deed, hit.</summary>
    private bool Admits(EColorType type)
    {
        var rival = morale.Type != ENoneColor ? morale.Type : deed.Type != ENoneColor ? deed.Type : hitType;
        var known = Math.Min(Math.Min(mChangeTimes.Length, mStayTimes.Length), Math.Min(mRevertTimes.Length, colors.Length));
        return type > rival && (int)type < known;
    }

    /// <summary>The flash is over after its last colour.</summary>
    private void ShowHitColor(int index)
    {
        var goesOn = index < Math.Min(mHitColors.Length, mHitColorsDelayTimes.Length);
        (hitType, hitStage) = (goesOn ? EHitColor : ENoneColor, index);
        hitTimeLeft = goesOn ? mHitColorsDelayTimes[index] : 0f;
        figureMaterials.SetColor(HitProperty, goesOn ? mHitColors[index] : Color.Black);
    }

    private void StandOut(int queue, Color glow)
    {
        figureMaterials.SetQueue(queue);
        figureMaterials.SetColor(HitProperty, glow);
    }
}
