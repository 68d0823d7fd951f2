using Engine;

namespace GameHost;

/// <summary>Settings for tints in a soldier's template. The colours are read only once, when the soldier is created.</summary>
public sealed partial class ShaderColorController
{
    private const int Tints = (int)EColorType.ETypeCount;

    /// <summary>Colours of the flash of a hit in their order, with the seconds for which each is shown.</summary>
    public Color[] mHitColors = [];

    public float[] mHitColorsDelayTimes = [];

    public Color mNoneColor = Color.Black, mHitColor = Color.Black, mMoraleUpColor = Color.Black, mMoraleDownColor = Color.Black;
    public Color mPoisonColor = Color.Black, mFrozenColor = Color.Black;

    /// <summary>The soldier also fades to the opacity of these colours.</summary>
    public Color mUseSkill1Color = Color.Black, mUseSkill2Color = Color.Black, mUseSkill3Color = Color.Black, mDeadColor = Color.Black;

    /// <summary>Seconds in which a tint appears, stays and disappears, by <see cref="EColorType"/>.</summary>
    public float[] mChangeTimes = new float[Tints], mStayTimes = new float[Tints], mRevertTimes = new float[Tints];

    /// <summary>Seconds after a morale tint in which neither the same tint nor a hit is shown.</summary>
    public float mMaxDelayTime;

    /// <summary>Stored for scripts; has no effect.</summary>
    public float mDefaultTwinkTime;

    /// <inheritdoc cref="mDefaultTwinkTime"/>
    public int m_MaxTwinkleingCount;
}
