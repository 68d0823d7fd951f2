using Engine;

namespace GameHost;

/// <summary>Parry, damage reduction, the guard against lethal hits, and shields.</summary>
public sealed partial class AttributeManager
{
    /// <summary>Placeholder for the status effect of a shield that still has strength after the effect itself has ended.</summary>
    private static readonly BattleFightInfo_Attribute ReleasedEffect = new();

    public void DeleteShieldRealDicByKey(StatusEffectKey key) => mUnit.mShieldDataDic.Remove(key);

    /// <summary>
    /// Sets the flat damage reduction of a parry. It is stored as a negative number, whatever its sign; 0 keeps the current value.
    /// </summary>
    public void SetParryStructParryValue(int value)
    {
        if (value != 0)
            mUnit.m_Parry_Info.m_parryValue = value > 0 ? -value : value;
    }

    /// <summary>
    /// Adds a flat value and a fraction to the modifiers of physical damage that the unit takes. Negative ones reduce the damage.
    /// </summary>
    public void SetDiscount_PhysicalHarm(int n_discount_harm_0, float n_discount_harm_1)
    {
        mUnit.m_Discount_harm_Struct_Info.m_physicalHarmValue += n_discount_harm_0;
        mUnit.m_Discount_harm_Struct_Info.m_PhysicalHarmPercent += n_discount_harm_1;
    }

    /// <summary>
    /// Adds a flat value and a fraction to the modifiers of damage that the unit takes from the front. Negative ones reduce the damage.
    /// </summary>
    public void SetDiscount_FrontHarm(int discountOffset, float discountPercent)
    {
        mUnit.m_Discount_harm_Struct_Info.m_frontHarmValue += discountOffset;
        mUnit.m_Discount_harm_Struct_Info.m_frontHarmPercent += discountPercent;
    }

    /// <summary>
    /// Sets the strength of the shield that a status effect gives the unit. A value below 1 breaks an existing
    /// shield, and creates no new one.
    /// </summary>
    public void SetShieldReal_Value(BattleFightInfo_Attribute? attributeInfo, int value)
    {
        if (attributeInfo is null || (!mUnit.mShieldDataDic.TryGetValue(attributeInfo._key, out var shield) && value < 1))
            return;
        attributeInfo._changeValue = value;
        StoreShield(attributeInfo._key, shield with { m_shield_Value = value, mAttribute = attributeInfo });
    }

    /// <summary>
    /// Adds to the remaining strength of a shield; damage is negative. A broken shield stays in the list until it is deleted.
    /// </summary>
    public void UpdateShieldRealDic(StatusEffectKey key, int value)
    {
        if (!mUnit.mShieldDataDic.TryGetValue(key, out var shield))
            return;
        shield.mAttribute?._changeValue += value;
        StoreShield(key, shield with { m_shield_Value = shield.m_shield_Value + value });
    }

    /// <summary>
    /// Replaces a status effect in the unit's shields by a placeholder, or removes the shield if it has no strength left. Called when the
    /// effect's record returns to the pool: damage to the shield would otherwise change a record that may belong to another unit by then.
    /// </summary>
    internal void DetachShield(BattleFightInfo_Attribute effect)
    {
        var shields = mUnit.mShieldDataDic;
        if (shields.Count == 0 || !shields.TryGetValue(effect._key, out var shield) || shield.mAttribute != effect)
            return;
        if (shield.m_shield_Value < 1)
            shields.Remove(effect._key);
        else
            shields[effect._key] = shield with { mAttribute = ReleasedEffect };
    }

    private void StoreShield(StatusEffectKey key, Shield_Struct shield)
    {
        mUnit.mShieldDataDic[key] = shield;
        if (shield is not { m_shield_Value: < 1, mAttribute: { } effect })
            return;
        // What matters is who has given the shield, not who breaks it.
        using var cause = new RoutineContext(effect.Cause);
        mUnit.ShieldDestoryCallbakc(effect);
    }
}
