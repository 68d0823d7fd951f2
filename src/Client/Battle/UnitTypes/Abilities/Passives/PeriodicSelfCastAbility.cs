using Engine;

namespace GameHost;

/// <summary>A passive that the living unit casts on itself every second, starting with the first step of the fight.</summary>
public sealed class PeriodicSelfCastAbility : UnitAbility
{
    private const float Interval = 1f;

    private Passive passive = Passive.None;
    private float timeLeft;

    protected internal override void OnReset() => timeLeft = 0f;

    protected internal override void OnSetUp() =>
        passive = Unit.FindPassive(PassiveResultsType.Result_AuraSkill, PassiveResultSelectionMode.Every);

    protected internal override void OnStep()
    {
        if (!passive.IsFound || Unit.UnitIsDead())
            return;
        timeLeft -= Time.FixedStep;
        if (timeLeft > 0f)
            return;
        timeLeft = Interval;
        foreach (var result in passive)
            Unit.CastPassive(result);
    }
}
