using System.Collections;
using Engine;

namespace GameHost;

// A death reaction is the kind's UpdateSenderStatus, called once with the soldier himself. His troop keeps the body until it is over.
public abstract partial class UnitType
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

    /// <summary>A reaction that is under way ends with the wave, and lets the body go.</summary>
    internal sealed override void EndWave()
    {
        base.EndWave();
        if (keepsBody)
            (iResurgence, keepsBody) = (false, false);
    }

    /// <summary>Looks up a passive that answers his death; if he has it, he will react. For <see cref="OnSetUp"/>.</summary>
    protected internal Passive FindDeathReaction(PassiveResultsType type, PassiveMatchMode mode = PassiveMatchMode.First)
    {
        var passive = FindPassive(type, mode);
        iResurgence |= passive.IsFound;
        return passive;
    }

    /// <summary>Keeps the body for a while. A reaction that does not ask for this lets it go at once.</summary>
    protected internal void ReleaseBodyAfter(float delay, bool vanishes = false)
    {
        keepsBody = true;
        StartRoutine(KeepingBody(delay, vanishes));
    }

    /// <summary>Starts the reaction if he is dead and it is still to come.</summary>
    protected void ReactToDeath()
    {
        if (!iResurgence || hasReacted || !UnitIsDead())
            return;
        hasReacted = true;
        UpdateSenderStatus(this);
        iResurgence &= keepsBody;
    }

    private void ForgetDeathReaction() => (iResurgence, hasReacted, keepsBody) = (false, false, false);

    private IEnumerator KeepingBody(float delay, bool vanishes)
    {
        yield return Wait.StepsFor(delay);
        (iResurgence, keepsBody) = (false, false);
        if (vanishes && UnitIsDead())
            Owner.Active = false;
    }
}
