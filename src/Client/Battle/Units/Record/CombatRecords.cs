using SafeType;

namespace GameHost;

/// <summary>The last attacker of a soldier, and the skill used.</summary>
public struct Foe_Unit
{
    public int _camp;
    public uint _tid, _uid;
    public int _leader, _sid;
}

public struct ParryStruct
{
    public SafeInt m_parryValue; // never above 0
    public SafeInt m_parry; // percent
}

/// <summary>Protection against a lethal hit.</summary>
public struct DeadlyStruct
{
    public SafeInt m_deadly, m_deadly_Value;
}

/// <summary>Damage reductions: physical, magic and from the front.</summary>
public struct Discount_harm_Struct
{
    public SafeInt m_physicalHarmValue, m_magicHarmValue, m_frontHarmValue;
    public SafeFloat m_PhysicalHarmPercent, m_magicHarmPercent, m_frontHarmPercent;
}

public struct Shield_Struct
{
    public int m_shield_Value;
    public float m_shield_Percent;
    public BattleFightInfo_Attribute? mAttribute; // the effect that created the shield
}

public struct Crit_Common_Satisfy
{
    public bool m_Crit_Common_Satisfy;
    public int m_Crit_Common_Satisfy_Count;
}

public struct SkillDamageOffsetStruct
{
    public float phyDamagePercent, magicDamagePercent;
}
