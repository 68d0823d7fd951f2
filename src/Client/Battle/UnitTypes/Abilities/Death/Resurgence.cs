using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A death reaction: somebody new is summoned from the body, which stays until then.</summary>
/// <param name="type">The passive result that names the summon.</param>
/// <param name="summonDelay">Seconds from the death to the summon.</param>
public sealed class Resurgence(PassiveResultsType type, float summonDelay) : UnitAbility
{
    private Passive summon = Passive.None;
    private Passive impact = Passive.None;

    /// <summary>When an impact result of the same passive skill strikes where he fell; without a time there is no impact.</summary>
    public float? ImpactDelay { get; init; }

    /// <summary>Only the first summon of the passive skill comes, however often it lists the result.</summary>
    public bool SummonsOnce { get; init; }

    /// <summary>Objects that are summoned to a point come to where he lies, not to the origin of the field.</summary>
    public bool SummonsAtBody { get; init; }

    /// <summary>The body vanishes with the summon.</summary>
    public bool HidesBody { get; init; }

    /// <summary>For the kind's <see cref="CUnit.UpdateSenderStatus"/>.</summary>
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
                Unit.CastPassiveAfter(delay, result, victim, showsCourse: true);
            }
        }
    }

    protected internal override void OnSetUp() =>
        (summon, impact) = (Unit.FindDeathReaction(type), Unit.FindPassive(PassiveResultsType.Result_Skill_IMPACT));

    private IEnumerator Summoning(PassiveResults result)
    {
        yield return Wait.StepsFor(summonDelay);
        var point = SummonsAtBody ? Unit.Position : Vector3.Zero;
        if (result._uidExtData is { } entry)
            Unit.Executor.SummonFunction_Unit(Unit, Unit, entry, point, Unit.m_script, 0);
    }
}
