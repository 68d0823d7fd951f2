namespace GameHost;

/// <summary>Who sends a hit at this moment: a soldier, a commander, a trap or a camp. All but the last convert to it.</summary>
public readonly struct Caster
{
    private Caster(HitSender identity, CUnit? unit = null) => (Sender, Unit) = (identity, unit);

    /// <summary>What the messages keep of him.</summary>
    public HitSender Sender { get; }

    /// <summary>Null when the caster is no soldier.</summary>
    public CUnit? Unit { get; }

    public int Camp => Sender.Camp;

    public static implicit operator Caster(CUnit unit) =>
        new(new HitSender(SenderKind.Soldier, unit.m_camp, unit.uID, unit.tID), unit);

    public static implicit operator Caster(CHero hero) => new(new HitSender(SenderKind.Hero, hero.GetCamp()));

    public static implicit operator Caster(CAmbush trap) => new(new HitSender(SenderKind.Ambush, trap.ACamp));

    public static Caster OfCamp(int camp) => new(new HitSender(SenderKind.CommonSkillsLogic, camp));

    public bool IsFriend(CUnit other) => other.m_camp == Camp;
}
