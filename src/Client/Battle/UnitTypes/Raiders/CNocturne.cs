using System.Numerics;

namespace GameHost;

/// <summary>
/// Goes for the weakest in turn. He gathers layers, with time and from the deaths around him, and when he falls his dead skill goes
/// off once for each.
/// </summary>
public sealed class CNocturne : CArmySurprise
{
    private static readonly UnitForm Own = Leaper with
    {
        StrikeClips = Clips.WithFlourish,
        Attachments = Attachments.WhileMarked,
        Summoning = Summoning.Always,
        Teamwork = Teamwork.Joins | Teamwork.DeathBreaksCast,
        Carriers = new() { [Trajectory.MultipleTarget] = WeakestInTurn.Hit },
        ShowsCourse = true,
        StrikeSound = "20028500",
    };

    private readonly TimedPassive timed;
    private readonly DeathWatch deathWatch;
    private Passive deadSkill = Passive.None;

    public CNocturne() =>
        (timed, deathWatch) = (Has(new TimedPassive { Match = PassiveMatch.First, StartsReady = true }), Has(new DeathWatch()));

    protected internal override UnitForm Form => Own;

    public override void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos) => deathWatch.Answer(nDeadPos);

    /// <summary>A kill that is due counts twice: the notice of the death follows.</summary>
    public override void UpdateStructDown(CUnit victim, int sid)
    {
        if (Kills.FirstDue(this, deathWatch.Passive, victim) is { } result)
            CastPassive(result);
    }

    public override void UpdateSenderStatus(CUnit victim)
    {
        foreach (var result in deadSkill)
        {
            for (var layers = GetBufferManager().GetAttribute_Additive_Num(result._needIdentifiers); layers > 0; layers--)
                CastPassive(result);
            ReleaseBodyAfter(0f);
        }
    }

    protected override void OnReset() => timed.MakeReady();

    protected override void OnSetUp() =>
        deadSkill = FindDeathReaction(PassiveResultsType.Result_Dead_Skill_By_Buff_Layers, PassiveMatch.Every);
}
