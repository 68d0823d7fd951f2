namespace GameHost;

/// <summary>
/// Shooter whose attack can hit several enemies at once and whose skills' projectiles can bounce. It regularly casts a passive, and another
/// when it dies.
/// </summary>
public sealed class CMedusa : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 60, angle: 2)) with
    {
        DeliveryMethods = new() { [Trajectory.Disperse] = RicochetSkillDelivery.Shoot },
    };

    private readonly DeathSkillAbility deadSkill;

    public CMedusa()
    {
        AddAbility(new CooldownPassiveAbility { StartsReady = true });
        deadSkill = AddAbility(new DeathSkillAbility { ResultSelection = PassiveResultSelectionMode.Last, ShowsEffect = false });
    }

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => deadSkill.Start(victim);

    protected override void Shoot(CUnit target) => ShootAtSeveral(target);

    protected override void LandWithoutTarget() => ShootAtSeveral(null);

    /// <summary>
    /// Shoots at the target and at other units in range, up to the number of targets that the unit's common attack can have. If the target
    /// is dead, another unit takes its place.
    /// </summary>
    private void ShootAtSeveral(CUnit? target)
    {
        if (AttackEntries is not [var effect, ..])
            return;
        var shots = IsDefaultAttack(effect._sid) ? Math.Max(1, m_multipleTargetCount) : 1;
        var inRange = UnitsWithin(m_attackDistance + m_radius + (target?.m_radius ?? 0f), BattleSkillsLogic.SetCollectCamp(effect, m_camp));
        if (inRange.Count > 0)
            effect._targetCount = Math.Min(shots, inRange.Count);
        if (target.IsAlive() && shots-- > 0)
            LaunchAttack(target);
        foreach (var other in inRange.Values)
        {
            if (other != target && other.IsAlive() && shots-- > 0)
                LaunchAttack(other);
        }
    }
}
