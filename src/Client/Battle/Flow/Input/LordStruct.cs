namespace GameHost;

/// <summary>Attributes of the lord of an army.</summary>
public struct LordStruct
{
    public float m_power;
    public float m_def;
    public float m_Intelligence;
    public float m_mdef;
}
