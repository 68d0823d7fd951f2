using System.Collections;
using Engine;

namespace GameHost;

/// <summary>A death reaction: the soldier's dead skill goes off where he fell, and a moment later the body is let go.</summary>
public sealed class DeadSkill : Mechanism
{
    private const float CastDelay = 0.1f;
    private const float BodyTime = 0.5f;

    private Passive passive = Passive.None;

    public PassiveMatch Match { get; init; }

    public bool ShowsCourse { get; init; } = true;

    /// <summary>Casts a result's entry at the victim after a delay, if he is still there.</summary>
    public static void CastAfter(float delay, UnitType caster, PassiveResults result, CUnit victim, bool showsCourse)
    {
        if (result._uidExtData is { } entry)
            caster.StartRoutine(Casting(delay, caster, entry, victim, showsCourse));
    }

    /// <summary>For the kind's <see cref="CUnit.UpdateSenderStatus"/>.</summary>
    public void Start(CUnit victim)
    {
        foreach (var result in passive)
        {
            CastAfter(CastDelay, Unit, result, victim, ShowsCourse);
            Unit.ReleaseBodyAfter(BodyTime);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindDeathReaction(PassiveResultsType.Result_Dead_Skill, Match);

    private static IEnumerator Casting(float delay, UnitType caster, BattleSkillInfo entry, UnitRef victim, bool showsCourse)
    {
        yield return Wait.StepsFor(delay);
        if (victim.Unit is not { } target)
            yield break;
        caster.Apply(entry, target, target.Position);
        if (showsCourse)
            caster.ShowCourse(entry, target, target.Position);
    }
}
