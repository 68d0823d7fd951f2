using Engine;

namespace GameHost;

/// <summary>What a template says of a soldier's tints. The colours are read once, when he is made.</summary>
public sealed partial class ShaderColorController
{
    private const int Tints = (int)EColorType.ETypeCount;

    /// <summary>The colours of the flash of a hit, one after another, and the seconds for which each stays.</summary>
    public Color[] mHitColors = [];

    public float[] mHitColorsDelayTimes = [];

    public Color mNoneColor = Color.Black, mHitColor = Color.Black, mMoraleUpColor = Color.Black, mMoraleDownColor = Color.Black;
    public Color mPoisonColor = Color.Black, mFrozenColor = Color.Black;

    /// <summary>He fades to the opacity of these.</summary>
    public Color mUseSkill1Color = Color.Black, mUseSkill2Color = Color.Black, mUseSkill3Color = Color.Black, mDeadColor = Color.Black;

    /// <summary>By <see cref="EColorType"/>: the seconds in which a colour comes in, stays and goes.</summary>
    public float[] mChangeTimes = new float[Tints], mStayTimes = new float[Tints], mRevertTimes = new float[Tints];

    /// <summary>Seconds after the colour of his morale has gone in which neither it nor a hit shows again.</summary>
    public float mMaxDelayTime;

    /// <summary>Kept for the scripts; it changes nothing.</summary>
    public float mDefaultTwinkTime;

    /// <inheritdoc cref="mDefaultTwinkTime"/>
    public int m_MaxTwinkleingCount;
}
