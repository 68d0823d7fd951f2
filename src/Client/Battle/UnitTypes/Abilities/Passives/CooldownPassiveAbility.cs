using Engine;

namespace GameHost;

/// <summary>A passive that the unit casts on itself whenever its cooldown has expired. Without a cooldown it is never cast.</summary>
public sealed class CooldownPassiveAbility : UnitAbility
{
    private Passive passive = Passive.None;
    private float cooldown;
    private float timeLeft;

    public PassiveResultsType Type { get; init; } = PassiveResultsType.Result_Time_ADD_Attribute;

    public PassiveResultSelectionMode ResultSelection { get; init; } = PassiveResultSelectionMode.Last;

    /// <summary>
    /// Whether the passive can be cast at the start of the unit's life. Otherwise the first cast must wait for the cooldown.
    /// </summary>
    public bool StartsReady { get; init; }

    /// <summary>
    /// Whether the passive is cast only when the unit type calls <see cref="CastIfReady"/>. Otherwise it is cast automatically whenever its
    /// cooldown has expired.
    /// </summary>
    public bool WaitsForTrigger { get; init; }

    public void CastIfReady()
    {
        if (cooldown == 0f || timeLeft > 0f)
            return;
        foreach (var result in passive)
            Unit.CastPassive(result);
        Restart();
    }

    public void Restart() => timeLeft = cooldown;

    public void MakeReady() => timeLeft = 0f;

    protected internal override void OnSetUp()
    {
        passive = Unit.FindPassive(Type, ResultSelection);
        cooldown = 0f;
        foreach (var result in passive)
            cooldown = result._pskillCD;
        timeLeft = StartsReady ? 0f : cooldown;
    }

    protected internal override void OnStep()
    {
        if (timeLeft > 0f)
            timeLeft -= Time.FixedStep;
        else if (!WaitsForTrigger)
            CastIfReady();
    }
}
