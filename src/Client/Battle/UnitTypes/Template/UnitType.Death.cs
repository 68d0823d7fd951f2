using System.Collections;
using Engine;

namespace GameHost;

// A death reaction is the kind's UpdateSenderStatus, called once with the soldier himself. His troop keeps the body until it is over.
public abstract partial class UnitType
{
    private bool hasReacted;
    private bool isBodyHeld;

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
        if (isBodyHeld)
            (iResurgence, isBodyHeld) = (false, false);
    }

    /// <summary>Looks up a passive that answers his death; if he has it, he will react. For <see cref="OnSetUp"/>.</summary>
    protected internal Passive FindDeathReaction(PassiveResultsType type, PassiveMatch match = PassiveMatch.First)
    {
        var passive = FindPassive(type, match);
        iResurgence |= passive.IsFound;
        return passive;
    }

    /// <summary>Keeps the body for a while. A reaction that does not ask for this lets it go at once.</summary>
    protected internal void ReleaseBodyAfter(float delay, bool vanishes = false)
    {
        isBodyHeld = true;
        StartRoutine(HoldingBody(delay, vanishes));
    }

    /// <summary>Starts the reaction if he is dead and it is still to come.</summary>
    protected void ReactToDeath()
    {
        if (!iResurgence || hasReacted || !UnitIsDead())
            return;
        hasReacted = true;
        UpdateSenderStatus(this);
        iResurgence &= isBodyHeld;
    }

    private void ForgetDeathReaction() => (iResurgence, hasReacted, isBodyHeld) = (false, false, false);

    private IEnumerator HoldingBody(float delay, bool vanishes)
    {
        yield return Wait.StepsFor(delay);
        (iResurgence, isBodyHeld) = (false, false);
        if (vanishes && UnitIsDead())
            Owner.Active = false;
    }
}
