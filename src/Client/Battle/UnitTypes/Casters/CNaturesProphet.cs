namespace GameHost;

/// <summary>
/// Caster that regularly casts a passive, and the attached passives with each skill.
/// Its skills can target the formation slots around its own.
/// </summary>
public sealed class CNaturesProphet : CArmyMagic
{
    private static readonly CombatBehaviourProfile Own = Caster with
    {
        AttackShot = ProjectileFlightProfile.MagicBall(speed: 20, angle: 0, follows: true),
        DeliveryMethods = new() { [Trajectory.SelfAroundEmbattle] = FormationSlotSkillDelivery.AdjacentSlots },
    };

    public CNaturesProphet() => AddAbility(new CooldownPassiveAbility { StartsReady = true });

    protected internal override CombatBehaviourProfile Profile => Own;

    protected override void StartDeliveries(in SkillCastPlan plan)
    {
        base.StartDeliveries(plan);
        if (!plan.IsAddition && plan.Type != SkillsType.Summon_Skill)
            AttachedPassiveEffectDelivery.Start(this, plan.Skill, plan.Target);
    }
}
