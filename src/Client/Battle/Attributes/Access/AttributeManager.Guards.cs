namespace GameHost;

/// <summary>Parry, discounts, the guard against a lethal hit, and shields.</summary>
public sealed partial class AttributeManager
{
    /// <summary>Stands for the effect of a shield that has outlived it.</summary>
    private static readonly BattleFightInfo_Attribute EndedEffect = new();

    public void DeleteShieldRealDicByKey(EffectKey key) => mUnit.mShieldDataDic.Remove(key);

    /// <summary>Always lessens the damage, whatever its sign; 0 leaves it as it is.</summary>
    public void SetParryStructParryValue(int value)
    {
        if (value != 0)
            mUnit.m_Parry_Info.m_parryValue = value > 0 ? -value : value;
    }

    /// <summary>Adds to the physical discount.</summary>
    public void SetDiscount_PhysicalHarm(int n_discount_harm_0, float n_discount_harm_1)
    {
        mUnit.m_Discount_harm_Struct_Info.m_physicalHarmValue += n_discount_harm_0;
        mUnit.m_Discount_harm_Struct_Info.m_PhysicalHarmPercent += n_discount_harm_1;
    }

    /// <summary>Adds to the discount on hits from the front.</summary>
    public void SetDiscount_FrontHarm(int discountOffset, float discountPercent)
    {
        mUnit.m_Discount_harm_Struct_Info.m_frontHarmValue += discountOffset;
        mUnit.m_Discount_harm_Struct_Info.m_frontHarmPercent += discountPercent;
    }

    /// <summary>Gives the shield of an effect this strength. With less than 1 it breaks, or is not made.</summary>
    public void SetShieldReal_Value(BattleFightInfo_Attribute? attributeInfo, int value)
    {
        if (attributeInfo is null || (!mUnit.mShieldDataDic.TryGetValue(attributeInfo._key, out var shield) && value < 1))
            return;
        attributeInfo._changeValue = value;
        KeepShield(attributeInfo._key, shield with { m_shield_Value = value, mAttribute = attributeInfo });
    }

    /// <summary>Changes what is left of a shield. A broken one stays listed until it is deleted.</summary>
    public void UpdateShieldRealDic(EffectKey key, int value)
    {
        if (!mUnit.mShieldDataDic.TryGetValue(key, out var shield))
            return;
        shield.mAttribute?._changeValue += value;
        KeepShield(key, shield with { m_shield_Value = shield.m_shield_Value + value });
    }

    /// <summary>An effect goes back to its pool: its shield must not write into it when it lies on somebody else.</summary>
    internal void DetachShield(BattleFightInfo_Attribute effect)
    {
        var shields = mUnit.mShieldDataDic;
        if (shields.Count == 0 || !shields.TryGetValue(effect._key, out var shield) || shield.mAttribute != effect)
            return;
        if (shield.m_shield_Value < 1)
            shields.Remove(effect._key);
        else
            shields[effect._key] = shield with { mAttribute = EndedEffect };
    }

    private void KeepShield(EffectKey key, Shield_Struct shield)
    {
        mUnit.mShieldDataDic[key] = shield;
        if (shield is { m_shield_Value: < 1, mAttribute: { } effect })
            mUnit.ShieldDestoryCallbakc(effect);
    }
}
