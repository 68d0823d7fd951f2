namespace GameHost;

/// <summary>
/// Shooter that takes part in joint casts and recovers quickly after a cast. It may strike back at the first unit that attacks it in melee.
/// </summary>
public sealed class CLizardShooter : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 40, angle: 2)) with
    {
        GroupRole = JointCastRole.Full,
        HitDelayScheduling = HitDelaySchedulingMode.SeparateWaits,
    };

    private bool wasAttacked;

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (wasAttacked || nTypeS != WarriorType.Near_Distance_Warrior)
            return;
        if (skillId == sender.GetInitiativenessManager().GetCommonSkill()._sid)
            (wasAttacked, m_strikeBackTarget) = (true, sender);
    }

    protected override void OnReset() => wasAttacked = false;

    /// <summary>
    /// Shortens the action of a cast to its first part, so that the unit can act again sooner.
    /// The immunity that the skill grants is not shortened.
    /// </summary>
    protected override SkillCastPlan AdjustCast(in SkillCastPlan plan) => plan with { Release = 0f };
}
