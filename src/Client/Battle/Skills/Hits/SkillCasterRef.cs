namespace GameHost;

/// <summary>The caster of a hit at the time of casting: a soldier, commander, trap or camp. All but a camp convert implicitly.</summary>
public readonly struct SkillCasterRef
{
    private SkillCasterRef(HitSenderRef sender, CUnit? unit = null) => (Sender, Unit) = (sender, unit);

    /// <summary>Identifies the caster by its kind, camp and ids, as hit messages store it.</summary>
    public HitSenderRef Sender { get; }

    /// <summary>The soldier that casts. Null if the caster is a commander, a trap or a camp.</summary>
    public CUnit? Unit { get; }

    public int Camp => Sender.Camp;

    public static implicit operator SkillCasterRef(CUnit unit) =>
        new(new HitSenderRef(HitSenderKind.Soldier, unit.m_camp, unit.uID, unit.tID), unit);

    public static implicit operator SkillCasterRef(CHero hero) => new(new HitSenderRef(HitSenderKind.Hero, hero.GetCamp()));

    public static implicit operator SkillCasterRef(CAmbush trap) => new(new HitSenderRef(HitSenderKind.Ambush, trap.ACamp));

    public static SkillCasterRef OfCamp(int camp) => new(new HitSenderRef(HitSenderKind.CommonSkillsLogic, camp));

    public bool IsFriend(CUnit other) => other.m_camp == Camp;
}
