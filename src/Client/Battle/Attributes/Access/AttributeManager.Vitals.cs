using Engine;

namespace GameHost;

/// <summary>Health, mana and remaining lifetime.</summary>
public sealed partial class AttributeManager
{
    /// <summary>
    /// Sets the unit's health and raises the health event. The health is limited to its maximum, but can be
    /// negative. All hits use this method.
    /// </summary>
    public void SetCurHp(int value)
    {
        mUnit.CurHp = Math.Min(value, mUnit.MaxHp);
        mUnit.HpChangeEvent();
    }

    public void SetHp(int curHp, int maxHp) => (mUnit.MaxHp, mUnit.CurHp) = (maxHp, Math.Min(curHp, maxHp));

    /// <summary>Changes the unit's maximum and current health by the same amount. Does not kill a living unit.</summary>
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

    /// <summary>Counts down the remaining lifetime of a unit that has a limited one, and kills the unit at its end.</summary>
    public void UpdateLifeTime()
    {
        if (mUnit.m_lifeTime <= 0f)
            return;
        mUnit.m_lifeTime = Math.Max(mUnit.m_lifeTime - Time.FixedStep, 0f);
        if (mUnit.m_lifeTime == 0f)
            SetCurHp(0);
    }
}
