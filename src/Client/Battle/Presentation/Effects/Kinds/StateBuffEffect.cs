using System.Numerics;

namespace GameHost;

/// <summary>What shows a buff on a soldier, until the last of those who hold it lets go.</summary>
public sealed class StateBuffEffect : PooledEffect
{
    /// <summary>Holders beyond the first.</summary>
    private int curCount;

    /// <summary>Keeps its size, however tall the soldier is.</summary>
    public bool IsUnScale;

    /// <summary>Follows the soldier; otherwise it stays where he was.</summary>
    public bool mIsBind = true;

    public void PlayEffect()
    {
        Owner.LocalRotation = Quaternion.Identity;
        RePlayEffect(delayTime);
    }

    public void RePlayEffect(float nNewDelayTime)
    {
        (delayTime, curCount) = (nNewDelayTime, 0);
        Show();
    }

    /// <summary>Gives it back, however many hold it.</summary>
    public void StopEffect()
    {
        curCount = 0;
        StopPlayback();
        Pools.ReturnStateBuffEffectToOutScreen(nameStr, this);
    }

    /// <summary>One holder more, or one less.</summary>
    public void RefershCurEffectCount(bool operation) => curCount = Math.Max(0, curCount + (operation ? 1 : -1));

    public int GetCurEffectCount() => curCount;
}
