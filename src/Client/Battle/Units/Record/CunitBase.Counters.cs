namespace GameHost;

/// <summary>Statistics of the soldier's current life.</summary>
public partial class CunitBase
{
    public const long NeverHurt = -1;

    private const int DefaultAttackerCapacity = 32;

    public int m_attackCount, m_skillCount, m_skillFrequency;
    public int m_struckDownCount; // kills
    public int m_harm_phy;
    public int m_hp_reduce, mHpReduceTotal, m_hp_add;
    public Foe_Unit m_Foe_Unit;

    public readonly Dictionary<int, int> m_skillStruckDownCount = []; // kills by skill id
    public readonly Dictionary<uint, int> m_harmValueDic = []; // HP lost, by the attacker's id; 0 for all that are not soldiers

    private long firstGetHurtTime = NeverHurt;

    /// <summary>The step of the fight in which the soldier first lost HP, or <see cref="NeverHurt"/>.</summary>
    public long GetFirstGetHurtTime() => firstGetHurtTime;

    /// <summary>Only the first call in each life has an effect.</summary>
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
        m_harmValueDic.EnsureCapacity(DefaultAttackerCapacity); // this late, to keep it apart from the data that every step reads
        firstGetHurtTime = NeverHurt;
    }
}
