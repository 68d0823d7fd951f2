using Engine;

namespace GameHost;

/// <summary>His health and mana, and the time that he has left.</summary>
public sealed partial class AttributeManager
{
    /// <summary>At most his full health, but with no floor. Every change by a hit goes through here, and is announced.</summary>
    public void SetCurHp(int value)
    {
        mUnit.CurHp = Math.Min(value, mUnit.MaxHp);
        mUnit.HpChangeEvent();
    }

    public void SetHp(int curHp, int maxHp) => (mUnit.MaxHp, mUnit.CurHp) = (maxHp, Math.Min(curHp, maxHp));

    /// <summary>Nobody dies of it.</summary>
    public void SetHpOffset(int offset)
    {
        var hp = mUnit.CurHp + offset;
        SetHp(mUnit.UnitIsDead() ? hp : Math.Max(hp, 1), mUnit.MaxHp + offset);
    }

    public void SetMp(int mp, int maxMp) => (mUnit.MaxMp, mUnit.CurMp) = (maxMp, Math.Min(mp, maxMp));

    public void UpdateMp(int mpOffset, int maxMp, Harm_Type type, CUnit? sender)
    {
        if (!mUnit.UnitIsDead())
            SetMp(mUnit.CurMp + mpOffset, maxMp);
    }

    /// <summary>Counts a limited life down; he falls when it is over.</summary>
    public void UpdateLifeTime()
    {
        if (mUnit.m_lifeTime <= 0f)
            return;
        mUnit.m_lifeTime = Math.Max(mUnit.m_lifeTime - Time.FixedStep, 0f);
        if (mUnit.m_lifeTime == 0f)
            SetCurHp(0);
    }
}
