using System.Numerics;

namespace GameHost;

/// <summary>
/// Goes for the weakest in turn. He gathers layers, with time and from the deaths around him, and when he falls his dead skill goes
/// off once for each.
/// </summary>
public sealed class CNocturne : CArmySurprise
{
    private static readonly CombatProfile Own = Leaper with
    {
        StrikeClips = AttackClips.WithLeaderVariant,
        AttachedEntryMode = AttachedEntryMode.WhenTargetMarked,
        SummonMode = SummonMode.Always,
        GroupRole = FetterGroupRole.JoinsCast | FetterGroupRole.DeathBreaksCast,
        DeliveryMethods = new() { [Trajectory.MultipleTarget] = WeakestFirstDelivery.Hit },
        ShowsCourse = true,
        SuddenStrikeSound = "20028500",
    };

    private readonly TimedPassive timed;
    private readonly NearbyDeathTrigger trigger;
    private Passive deadSkill = Passive.None;

    public CNocturne() =>
        (timed, trigger) = (Has(new TimedPassive { Match = PassiveMatchMode.First, StartsReady = true }), Has(new NearbyDeathTrigger()));

    protected internal override CombatProfile Profile => Own;

    public override void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos) => trigger.CastNear(nDeadPos);

    /// <summary>A kill that is due counts twice: the notice of the death follows.</summary>
    public override void UpdateStructDown(CUnit victim, int sid)
    {
        if (KillRewards.FirstDue(this, trigger.Passive, victim) is { } result)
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
        deadSkill = FindDeathReaction(PassiveResultsType.Result_Dead_Skill_By_Buff_Layers, PassiveMatchMode.Every);
}
