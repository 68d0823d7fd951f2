using System.Numerics;

namespace GameHost;

/// <summary>
/// Raider whose skills hit the weakest enemies in turn. It gains stacks over time and from nearby deaths; its death
/// skill is cast once per stack.
/// </summary>
public sealed class CNocturne : CArmySurprise
{
    private static readonly CombatBehaviourProfile Own = Leaper with
    {
        StrikeClips = AttackClipNames.WithLeaderVariant,
        MeleePassiveSelection = MeleePassiveSelectionMode.WhenCasterMarked,
        SummonMode = SummonCastMode.Always,
        GroupRole = JointCastRole.JoinsCast | JointCastRole.DeathBreaksCast,
        DeliveryMethods = new() { [Trajectory.MultipleTarget] = TargetThenWeakestSkillDelivery.Hit },
        ShowsVisualEffects = true,
        SuddenStrikeSound = "20028500",
    };

    private readonly CooldownPassiveAbility timed;
    private readonly NearbyDeathAbility nearbyDeath;
    private Passive deadSkill = Passive.None;

    public CNocturne()
    {
        timed = AddAbility(new CooldownPassiveAbility { ResultSelection = PassiveResultSelectionMode.First, StartsReady = true });
        nearbyDeath = AddAbility(new NearbyDeathAbility());
    }

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos) => nearbyDeath.CastIfNear(nDeadPos);

    /// <summary>A due kill triggers the passive twice, because <see cref="UnitDeadCallback"/> also reports the victim's death.</summary>
    public override void UpdateStructDown(CUnit victim, int sid)
    {
        if (KillTriggeredEffects.FindTriggeredResult(this, nearbyDeath.Passive, victim) is { } result)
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
        deadSkill = FindDeathReaction(PassiveResultsType.Result_Dead_Skill_By_Buff_Layers, PassiveResultSelectionMode.Every);
}
