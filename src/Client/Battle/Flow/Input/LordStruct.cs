namespace GameHost;

/// <summary>What the lord of an army is good at.</summary>
public struct LordStruct
{
    public float m_power;
    public float m_def;
    public float m_Intelligence;
    public float m_mdef;
}
