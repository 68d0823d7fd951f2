using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Death reaction: summons a new unit from the body, which is kept until then.</summary>
/// <param name="type">Type of the passive result that defines the summon.</param>
/// <param name="summonDelay">Seconds from the death to the summon.</param>
public sealed class Resurgence(PassiveResultsType type, float summonDelay) : UnitAbility
{
    private Passive summon = Passive.None;
    private Passive impact = Passive.None;

    /// <summary>
    /// Seconds from the unit's death to the impact, an additional effect that the passive skill can have at the
    /// body. Null disables the impact.
    /// </summary>
    public float? ImpactDelay { get; init; }

    /// <summary>Whether the death summons only one new unit, even if the passive skill lists several summons.</summary>
    public bool SummonsOnce { get; init; }

    /// <summary>Whether the new unit is summoned at the position of the body instead of the origin of the battlefield.</summary>
    public bool SummonsAtBody { get; init; }

    /// <summary>Whether the dead unit's body is hidden when the new unit is summoned.</summary>
    public bool HidesBody { get; init; }

    /// <summary>Schedules the summon and the impact. Call from <see cref="CUnit.UpdateSenderStatus"/>.</summary>
    public void Start(CUnit victim)
    {
        foreach (var result in summon.AllResults)
        {
            if (summon.Is(result))
            {
                Unit.StartRoutine(Summoning(result));
                Unit.ReleaseBodyAfter(summonDelay, HidesBody);
                if (SummonsOnce)
                    return;
            }
            else if (impact.Is(result) && ImpactDelay is { } delay)
            {
                Unit.CastPassiveAfter(delay, result, victim, showsVisualEffect: true);
            }
        }
    }

    protected internal override void OnSetUp() =>
        (summon, impact) = (Unit.FindDeathReaction(type), Unit.FindPassive(PassiveResultsType.Result_Skill_IMPACT));

    private IEnumerator Summoning(PassiveResults result)
    {
        yield return Wait.StepsFor(summonDelay);
        var point = SummonsAtBody ? Unit.Position : Vector3.Zero;
        if (result._uidExtData is { } effect)
            Unit.Executor.SummonFunction_Unit(Unit, Unit, effect, point, Unit.m_script, 0);
    }
}
