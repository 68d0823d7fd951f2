namespace GameHost;

/// <summary>The caster of a hit at the time of casting: a soldier, commander, trap or camp. All but a camp convert implicitly.</summary>
public readonly struct Caster
{
    private Caster(HitSender identity, CUnit? unit = null) => (Sender, Unit) = (identity, unit);

    /// <summary>Identity of the caster, in the form in which hit messages store it.</summary>
    public HitSender Sender { get; }

    /// <summary>The soldier that casts; null when the caster is a commander, trap or camp.</summary>
    public CUnit? Unit { get; }

    public int Camp => Sender.Camp;

    public static implicit operator Caster(CUnit unit) =>
        new(new HitSender(HitSenderKind.Soldier, unit.m_camp, unit.uID, unit.tID), unit);

    public static implicit operator Caster(CHero hero) => new(new HitSender(HitSenderKind.Hero, hero.GetCamp()));

    public static implicit operator Caster(CAmbush trap) => new(new HitSender(HitSenderKind.Ambush, trap.ACamp));

    public static Caster OfCamp(int camp) => new(new HitSender(HitSenderKind.CommonSkillsLogic, camp));

    public bool IsFriend(CUnit other) => other.m_camp == Camp;
}
