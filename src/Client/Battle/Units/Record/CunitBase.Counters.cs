namespace GameHost;

/// <summary>What he has done and suffered in this life.</summary>
public partial class CunitBase
{
    public const long NeverHurt = -1;

    private const int DefaultAttackerCapacity = 32;

    public int m_attackCount, m_skillCount, m_skillFrequency;
    public int m_struckDownCount; // kills
    public int m_harm_phy;
    public int m_hp_reduce, mHpReduceTotal, m_hp_add;
    public Foe_Unit m_Foe_Unit;

    public readonly Dictionary<int, int> m_skillStruckDownCount = []; // kills by skill
    public readonly Dictionary<uint, int> m_harmValueDic = []; // HP lost by attacker; 0 stands for no soldier

    private long firstGetHurtTime = NeverHurt;

    /// <summary>The step of the fight in which he first lost HP, or <see cref="NeverHurt"/>.</summary>
    public long GetFirstGetHurtTime() => firstGetHurtTime;

    /// <summary>Only the first call of a life counts.</summary>
    public void SetFirstGetHurtTime(long step)
    {
        if (firstGetHurtTime == NeverHurt)
            firstGetHurtTime = step;
    }

    private void ClearCounters()
    {
        m_attackCount = m_skillCount = m_skillFrequency = m_struckDownCount = 0;
        m_harm_phy = m_hp_reduce = mHpReduceTotal = m_hp_add = 0;
        m_Foe_Unit = default;
        m_skillStruckDownCount.Clear();
        m_harmValueDic.Clear();
        m_harmValueDic.EnsureCapacity(DefaultAttackerCapacity); // only now, so that it does not lie among what every step reads
        firstGetHurtTime = NeverHurt;
    }
}
