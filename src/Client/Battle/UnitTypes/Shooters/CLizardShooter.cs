namespace GameHost;

/// <summary>Casts together with his partners, is soon free after a cast, and may strike back at the first who lays hands on him.</summary>
public sealed class CLizardShooter : CArmyShoot
{
    private static readonly UnitForm Own = Shooter(Shot.Bullet(speed: 40, angle: 2)) with
    {
        Teamwork = Teamwork.Full,
        HitTiming = HitTiming.TwoWaits,
    };

    private bool wasAttacked;

    protected internal override UnitForm Form => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (wasAttacked || nTypeS != WarriorType.Near_Distance_Warrior)
            return;
        if (skillId == sender.GetInitiativenessManager().GetCommonSkill()._sid)
            (wasAttacked, m_strikeBackTarget) = (true, sender);
    }

    protected override void OnReset() => wasAttacked = false;

    /// <summary>His action is over with the wind-up; the immunity keeps its time.</summary>
    protected override Cast Plan(in Cast cast) => cast with { Release = 0f };
}
