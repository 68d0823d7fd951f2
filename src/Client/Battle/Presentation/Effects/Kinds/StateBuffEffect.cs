using System.Numerics;

namespace GameHost;

/// <summary>The effect of a buff on a soldier. It is visible until the last buff that uses it has ended.</summary>
public sealed class StateBuffEffect : PooledVisualEffect
{
    /// <summary>Number of active buffs that share the visual effect, not counting the first.</summary>
    private int otherBuffCount;

    /// <summary>Keeps its size regardless of the soldier's height.</summary>
    public bool IsUnScale;

    /// <summary>Follows the soldier; otherwise stays where it was started.</summary>
    public bool mIsBind = true;

    public void PlayEffect()
    {
        Owner.LocalRotation = Quaternion.Identity;
        RePlayEffect(delayTime);
    }

    public void RePlayEffect(float nNewDelayTime)
    {
        (delayTime, otherBuffCount) = (nNewDelayTime, 0);
        Show();
    }

    /// <summary>Ends the effect and returns it to its pool, regardless of how many buffs use it.</summary>
    public void StopEffect()
    {
        otherBuffCount = 0;
        StopPlayback();
        Pools.ReturnStateBuffEffectToOutScreen(nameStr, this);
    }

    /// <summary>Adds (true) or removes (false) a buff that uses the effect.</summary>
    public void RefershCurEffectCount(bool operation) => otherBuffCount = Math.Max(0, otherBuffCount + (operation ? 1 : -1));

    public int GetCurEffectCount() => otherBuffCount;
}
