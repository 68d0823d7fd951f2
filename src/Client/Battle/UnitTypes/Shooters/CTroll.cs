using System.Numerics;

namespace GameHost;

/// <summary>Shooter that gains attack while it keeps hitting the same target, and attack speed with lost hit points.</summary>
public sealed class CTroll : CArmyShoot
{
    /// <summary>
    /// Combat profile until the unit's first throw in a wave: its projectiles fly in a high arc. The profile changes with each throw and
    /// applies to all projectiles.
    /// </summary>
    private static readonly CombatBehaviourProfile HighArc = Throwing(speed: 20, angle: 20);

    /// <summary>Combat profile after a throw of the common attack or the addition skill.</summary>
    private static readonly CombatBehaviourProfile MediumArc = Throwing(speed: 30, angle: 7);

    /// <summary>Combat profile after a throw of any other skill.</summary>
    private static readonly CombatBehaviourProfile FlatArc = Throwing(speed: 30, angle: 1);

    private readonly SameTargetAttackBonusAbility sameTargetAttackBonus;
    private CombatBehaviourProfile profile = HighArc;

    public CTroll()
    {
        UpdateResult = AddAbility(new LostHealthAttackSpeedAbility()).UpdateEnabled;
        sameTargetAttackBonus = AddAbility(new SameTargetAttackBonusAbility());
    }

    protected internal override CombatBehaviourProfile Profile => profile;

    public override bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos)
    {
        sameTargetAttackBonus.CountArrival(target);
        return true;
    }

    public override bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit? unit, Vector3 m_targetPos, int nIndex)
    {
        sameTargetAttackBonus.CountArrival(unit);
        return base.UseSkill_Projectile_Callback(battleSkillInfo, unit, m_targetPos, nIndex);
    }

    protected override void OnReset() => profile = HighArc;

    protected override void Shoot(CUnit target)
    {
        profile = MediumArc;
        base.Shoot(target);
    }

    protected override void StartDeliveries(in SkillCastPlan plan)
    {
        if (plan.Type != SkillsType.Summon_Skill)
            profile = plan.IsAddition ? MediumArc : FlatArc;
        base.StartDeliveries(plan);
    }

    private static CombatBehaviourProfile Throwing(float speed, float angle) =>
        Shooter(ProjectileFlightProfile.Arrow(speed, angle, follows: false)) with
        {
            DeliveryMethods = new() { [Trajectory.MultipleBullet] = TrajectoryDeliveryMap.Nothing },
            SummonMode = SummonCastMode.Always,
            HitsSurviveDeath = true,
        };
}
