namespace GameHost;

/// <summary>Casts together with his partners, is soon free after a cast, and may strike back at the first who lays hands on him.</summary>
public sealed class CLizardShooter : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Bullet(speed: 40, angle: 2)) with
    {
        GroupRole = FetterGroupRole.Full,
        HitTiming = HitTiming.SeparateWaits,
    };

    private bool wasAttacked;

    protected internal override CombatProfile Profile => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (wasAttacked || nTypeS != WarriorType.Near_Distance_Warrior)
            return;
        if (skillId == sender.GetInitiativenessManager().GetCommonSkill()._sid)
            (wasAttacked, m_strikeBackTarget) = (true, sender);
    }

    protected override void OnReset() => wasAttacked = false;

    /// <summary>His action is over with the wind-up; the immunity keeps its time.</summary>
    protected override SkillCast AdjustCast(in SkillCast cast) => cast with { Release = 0f };
}
