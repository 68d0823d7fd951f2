/*
 * Counts the inherited health down from its maximum, by one point per mSpaceTime seconds and by
 * ChargePerDeath for a death in the tower's own camp. UpdateExt and UnitDeadCallback both stop
 * changing it once it is below 1. PlayHitEffect is independent of the charge.
 */
using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Charges over time and with each death in its own camp. Its health is the charge that is still missing.</summary>
public sealed class CEnergyTower : CBuilding
{
    private const int ChargePerDeath = 2;
    private const float HitSeconds = 0.4f;

    private float sinceShot;

    /// <summary>
    /// With a maximum of 100 and 30 still missing, the bar shows 70.
    /// </summary>
    public override int GetCurShowHp() => Math.Max(0, mMaxHp - mCurHp);

    public override void UpdateExt()
    {
        if (mCurHp < 1)
            return;
        if (sinceShot >= mSpaceTime)
        {
            mCurHp--;
            // Subtracting instead of zeroing carries the surplus into the next interval.
            sinceShot -= mSpaceTime;
        }
        sinceShot += Time.FixedStep;
    }

    public override void UnitDeadCallback(int camp)
    {
        if (camp == mCamp && mCurHp > 0)
            mCurHp -= ChargePerDeath;
    }

    public override void PlayHitEffect()
    {
        if (Owner.Child("HitEffect") is { Active: false } hitEffect)
            StartRoutine(Flash(hitEffect));
    }

    private static IEnumerator Flash(SceneObject effect)
    {
        effect.Active = true;
        yield return Yielders.GetWaitForSeconds(HitSeconds);
        effect.Active = false;
    }
}
