using System.Collections;
using Engine;

namespace GameHost;

// A death reaction calls the type's UpdateSenderStatus once, with the dying unit itself. The troop keeps the body until it is over.
public abstract partial class SoldierBase
{
    private bool hasReacted;
    private bool keepsBody;

    public override void UnitDead()
    {
        if (m_Pause)
            return;
        ReactToDeath();
        base.UnitDead();
    }

    /// <summary>Ends the unit's actions at the end of a wave. Cancels a running death reaction and releases the body.</summary>
    internal sealed override void EndWave()
    {
        base.EndWave();
        if (keepsBody)
            (iResurgence, keepsBody) = (false, false);
    }

    /// <summary>
    /// Finds the passive results of one type that the unit casts when it dies. If there are any, its death calls
    /// <see cref="CUnit.UpdateSenderStatus"/> once, where the unit type casts them. Call this method in <see cref="OnSetUp"/>.
    /// </summary>
    protected internal Passive FindDeathReaction(
        PassiveResultsType type, PassiveResultSelectionMode mode = PassiveResultSelectionMode.First)
    {
        var passive = FindPassive(type, mode);
        iResurgence |= passive.IsFound;
        return passive;
    }

    /// <summary>
    /// Keeps the dead unit's body on the field for this many seconds. If a death reaction does not call this, the
    /// body is released immediately.
    /// </summary>
    /// <param name="vanishes">Whether the body is hidden after this time.</param>
    protected internal void ReleaseBodyAfter(float delay, bool vanishes = false)
    {
        keepsBody = true;
        StartRoutine(KeepingBody(delay, vanishes));
    }

    /// <summary>
    /// Runs the death reaction of a dead unit, if it has one, by calling <see cref="CUnit.UpdateSenderStatus"/>. Only the first call in
    /// each life has an effect.
    /// </summary>
    protected void ReactToDeath()
    {
        if (!iResurgence || hasReacted || !UnitIsDead())
            return;
        hasReacted = true;
        UpdateSenderStatus(this);
        iResurgence &= keepsBody;
    }

    private void ForgetDeathReaction()
    {
        iResurgence = false;
        hasReacted = false;
        keepsBody = false;
    }

    private IEnumerator KeepingBody(float delay, bool vanishes)
    {
        yield return Wait.StepsFor(delay);
        (iResurgence, keepsBody) = (false, false);
        if (vanishes && UnitIsDead())
            Owner.Active = false;
    }
}
