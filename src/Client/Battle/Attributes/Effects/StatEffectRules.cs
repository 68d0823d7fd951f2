namespace GameHost;

/// <summary>Effects that raise or lower a stat. For the undo, most calculate their percentage again from the current value.</summary>
internal static class StatEffectRules
{
    public static readonly AttributeEffectRule[] Rules =
    [
        new(SAttribute.ATK, c => c.Unit.AtkExt += c.OffsetPlusTruncatedPercentOf(c.Unit.Atk)),
        new(SAttribute.DEF, c => c.Attributes.UpdateDef(c.OffsetPlusTruncatedPercentOf(c.Unit.Def), 0)),
        new(SAttribute.MDEF, c => c.Attributes.UpdateDef(0, c.OffsetPlusTruncatedPercentOf(c.Unit.MDef))),
        new(SAttribute.MP, c => ChangeMana(c, c.Unit.MaxMp)),
        new(SAttribute.MP_Cur, c => ChangeMana(c, c.Unit.CurMp)),
        new(SAttribute.MP_Loss, c => ChangeMana(c, c.Unit.MaxMp - c.Unit.CurMp)),
        new(SAttribute.MaxHpChange, ChangeMaxHp),
        new(SAttribute.SetCurHp, SetHp),
        new(SAttribute.ATKSpeed, Hasten),
        new(SAttribute.MoveSpeed, ChangeMoveSpeed),
        new(SAttribute.HitRate, c => ChangeHitRate(c)),
        new(SAttribute.CritValue, ChangeCritChance),
        new(SAttribute.CritHarm, c => c.Unit.m_critHarm += c.Percent / 100f + c.Offset),
        new(SAttribute.CritHarmExt, c => c.Unit.m_critHarmExt += c.Percent / 100f + c.Offset),
        new(SAttribute.Crit_Common_Satisfy, c => c.Attributes.SetCrit_Common_Satisfy(c.IsOn, (int)c.Percent), IsExclusive: true),
        new(SAttribute.ADD_ArmorBreak_Max, RaiseArmorBreak),
        new(SAttribute.PhySuckBlood_Attribute, ChangeLifeSteal, SkipsUndoWhenReplaced: true),
    ];

    public static void ChangeAttackSpeed(CUnit unit, int rating, int correction)
    {
        var book = unit.GetInitiativenessManager();
        book.UpdateCommonAtkOffset(rating);
        book.UpdateCommonAtkExtOffset(correction);
        book.RefreshCommonAtkCD();
    }

    /// <summary>
    /// Changes the unit's movement speed by a percentage of its base speed, plus a hundredth of the effect's offset. The hundredth is
    /// truncated to an integer. Slows can add up to a speed below the minimum at which the unit moves, or each could not be reverted.
    /// </summary>
    public static void ChangeMoveSpeed(AttributeEffectEvent c) =>
        c.Unit.m_Speed_Update = c.Unit.m_Speed_Update + c.Percent * c.Unit.m_Speed / 100f + c.Offset / 100;

    /// <summary>Changes the unit's hit rating and the correction of its hit chance. Returns the added values.</summary>
    public static (float Rating, float Correction) ChangeHitRate(AttributeEffectEvent c)
    {
        var (rating, correction) = (c.Offset + c.Percent * c.Attributes.GetBaseHitRate() / 100f, c.Percent2 / 100f);
        c.Attributes.UpdateHitRate(rating);
        c.Attributes.UpdateHitRateMod(correction);
        return (rating, correction);
    }

    private static void ChangeMana(AttributeEffectEvent c, int whole) =>
        c.Attributes.UpdateMp(c.OffsetPlusPercentOf(whole), c.Unit.MaxMp, c.Effect._harmType, null);

    /// <summary>
    /// Changes the unit's maximum and current health, each by the same percentage and offset. Neither applying nor undoing the effect kills
    /// the unit.
    /// </summary>
    private static void ChangeMaxHp(AttributeEffectEvent c)
    {
        var (unit, effect) = (c.Unit, c.Effect);
        if (unit.CurHp < 1)
            return;
        var maxHp = Math.Max(1, unit.MaxHp + (c.IsUndo ? -effect._changeValue : c.OffsetPlusPercentOf(unit.MaxHp)));
        var hp = Math.Max(1, unit.CurHp + (c.IsUndo ? -effect._changeValueExt : c.OffsetPlusPercentOf(unit.CurHp)));
        (effect._changeValue, effect._changeValueExt) = (maxHp - unit.MaxHp, hp - unit.CurHp);
        unit.MaxHp = maxHp;
        c.Attributes.SetCurHp(hp);
    }

    /// <summary>Sets the health to a percentage of its maximum. Ignores dead units, whose effects are undone when they die.</summary>
    private static void SetHp(AttributeEffectEvent c)
    {
        if (!c.Unit.UnitIsDead())
            c.Attributes.SetCurHp((int)(c.Effect._percent / 100f * c.Unit.MaxHp));
    }

    /// <summary>
    /// Changes the unit's attack speed. If the attribute entry limits the effect to a number of attacks, <see cref="HeroAttackTarget"/>
    /// counts them and ends the effect.
    /// </summary>
    private static void Hasten(AttributeEffectEvent c)
    {
        ChangeAttackSpeed(c.Unit, (int)c.Percent, c.Offset);
        ref var limit = ref c.Unit.m_atk_speed_ext;
        if (c.IsOn && c.Entry._valueIntExt_0 > 0)
            limit = new() { m_key = c.Effect._key, m_MaxCount = c.Entry._valueIntExt_0 };
        else if (c.IsUndo && limit.m_key == c.Effect._key)
            limit = default;
    }

    private static void ChangeCritChance(AttributeEffectEvent c)
    {
        c.Attributes.UpdateCritValue(c.Offset);
        c.Unit.m_critValue_Mod += c.Percent / 100f;
    }

    /// <summary>
    /// Raises the unit's armour penetration to the effect's values, but never lowers it. When the effect ends, the most recent of the
    /// remaining effects of this type raises it again.
    /// </summary>
    private static void RaiseArmorBreak(AttributeEffectEvent c)
    {
        if (c.IsUndo)
            ChangeArmorBreak(c.Unit, c.Effect, -c.Effect._changeValue, -c.Effect._changeValueExt);
        if ((c.IsOn ? c.Effect : c.Buffs.FindSuccessor(c.Effect)) is not { } effect)
            return;
        var value = (int)(effect._offset - c.Attributes.GetArmorBreakValue());
        var percent = (int)((effect._percent - c.Attributes.GetArmorBreakPercent()) * 100f);
        ChangeArmorBreak(c.Unit, effect, Math.Max(0, value), Math.Max(0, percent));
    }

    /// <summary>
    /// Adds to the unit's armour penetration: a flat value, and a percentage of the target's defence. Records both in the effect, so that
    /// they can be reverted.
    /// </summary>
    private static void ChangeArmorBreak(CUnit unit, BattleFightInfo_Attribute effect, int value, int percent)
    {
        (effect._changeValue, effect._changeValueExt) = (effect._changeValue + value, effect._changeValueExt + percent);
        unit.m_ArmorBreakValueAddition += value;
        unit.m_ArmorBreakPercentAddition += percent / 100f;
        unit.Attributes.UpdateArmorBreakValue(value);
        unit.Attributes.UpdateArmorBreakPercent(percent / 100f);
    }

    /// <summary>
    /// Changes the unit's life steal: how much it is healed by the damage that it deals. If the attribute entry names a buff type, this
    /// applies only to hits on targets with such a buff.
    /// </summary>
    private static void ChangeLifeSteal(AttributeEffectEvent c)
    {
        if (c.Entry._conditionBuffType is not 0 and var type)
        {
            c.Attributes.UpdatePSBPercentForBufFTypeDic(type, (int)c.Percent);
            c.Attributes.UpdatePSBValueForBufFTypeDic(type, c.Offset);
            return;
        }
        c.Unit.mPhySuckBloodPercent += (int)c.Percent;
        c.Unit.mPhySuckBloodValue += c.Offset;
    }
}
