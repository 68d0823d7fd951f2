namespace GameHost;

/// <summary>Effects that modify later hits and heals on the unit. They only store values, which the hit calculation reads.</summary>
internal static class IncomingHitEffectRules
{
    /// <summary>Passive skill that a caster needs for its healing reduction to work.</summary>
    private const int SoulHeartSkill2 = 55002900;

    public static readonly AttributeEffectRule[] Rules =
    [
        new(SAttribute.Shield_Real, c => c.Attributes.SetShieldReal_Value(c.Effect, c.IsUndo ? 0 : ShieldOf(c))),
        new(SAttribute.Result_ADD_DEADLY, PreventDeath),
        new(SAttribute.Parry, Parry, IsExclusive: true),
        new(SAttribute.Discount_Harm, DiscountPhysical),
        new(
            SAttribute.Discount_Front_Harm,
            c => c.Attributes.SetDiscount_FrontHarm(c.OffsetPlusTruncatedPercentOf(c.Unit.Atk), PercentToFraction(c.Percent2))),
        new(SAttribute.Discount_Harm_Aggressivity, c => c.Unit.DiscountHarmAggressivity += (int)c.Percent),
        new(SAttribute.Discount_Harm_Defensive, c => c.Unit.DiscountHarmDefensive += (int)c.Percent),
        new(SAttribute.Discount_Harm_Surprise, c => c.Unit.DiscountHarmSurprise += (int)c.Percent),
        new(SAttribute.Discount_Harm_Shoot, c => c.Unit.DiscountHarmShoot += (int)c.Percent),
        new(SAttribute.Discount_Harm_Magic, c => c.Unit.DiscountHarmMagic += (int)c.Percent),
        new(SAttribute.Dodge_WithLong_Distance_Warrior, ChangeRangedDodge),
        new(SAttribute.Dodge_WithNear_Distance_Warrior, ChangeMeleeDodge),
        new(SAttribute.ArtifactResistanceHarm, ResistWeaponHarm),
        new(SAttribute.ArtifactResistanceCure, ResistWeaponCure),
        new(SAttribute.ADD_Cure_Value, c => ModifyHealing(c, isAllowed: true)),
        new(SAttribute.SUB_Cure_Value, c => ModifyHealing(c, isAllowed: c.Sender is not null)),
        new(SAttribute.SUB_Cure_Value_Soul_Heart, c => ModifyHealing(c, isAllowed: IsFromSoulHeart(c))),
    ];

    /// <summary>
    /// Converts a percentage to a fraction. Do not simplify the formula: a single division rounds differently, and the results must match
    /// the server's.
    /// </summary>
    public static float PercentToFraction(float percent) => percent * 100f / 10000f;

    private static int ShieldOf(AttributeEffectEvent c) => (int)(c.Percent2 / 100f * c.Unit.MaxHp) + c.FromSenderAttack;

    /// <summary>
    /// Gives the unit a guard that cancels as many lethal hits as the effect's offset says. The
    /// effect's percentage is here the damage, in health points, that such a hit must exceed. A new
    /// guard replaces the old one; an unused guard remains until the last effect of this type ends.
    /// </summary>
    private static void PreventDeath(AttributeEffectEvent c)
    {
        if (c.IsOn)
            c.Unit.m_deadly_Info = new() { m_deadly = c.Offset, m_deadly_Value = (int)c.Percent };
        else if (c.Buffs.GetAttribute(SAttribute.Result_ADD_DEADLY) is null)
            c.Unit.m_deadly_Info = default;
    }

    private static bool IsFromSoulHeart(AttributeEffectEvent c) => c.Sender?.Attributes.HasPassive(SoulHeartSkill2) == true;

    /// <summary>
    /// Lets the unit parry physical hits. The effect's offset is a flat damage reduction, which remains after the effect's end until
    /// another effect sets it. A percentage of −100 blocks all damage; any value between −100 and 100 changes nothing.
    /// </summary>
    private static void Parry(AttributeEffectEvent c)
    {
        c.Attributes.SetParryStructParryValue(c.IsUndo ? 0 : c.Offset);
        c.Unit.m_Parry_Info.m_parry = c.IsUndo ? 0 : (int)c.Percent;
        c.Unit.m_harm_phy = 0;
    }

    private static void DiscountPhysical(AttributeEffectEvent c)
    {
        c.Attributes.SetDiscount_PhysicalHarm(c.Offset, PercentToFraction(c.Percent));
        if (c.Effect._identifiers != (int)Identifiers.Golden_Statue_Status)
            return;
        if (c.IsOn)
            c.Unit.ShowGoldStoneMaterial();
        else if (!c.Buffs.GetAttribute_Status((int)Identifiers.Golden_Statue_Status))
            c.Unit.HideGoldStoneMaterial();
    }

    private static void ChangeRangedDodge(AttributeEffectEvent c)
    {
        c.Unit.m_dodge_With_Long_Distance_Warrion += c.Percent;
        c.Unit.m_dodge_With_Long_Distance_Warrion_Mod += c.Offset / 100;
    }

    private static void ChangeMeleeDodge(AttributeEffectEvent c)
    {
        c.Unit.m_dodge_With_Near_Distance_Warrion += c.Percent;
        c.Unit.m_dodge_With_Near_Distance_Warrion_Mod += c.Offset / 100;
    }

    /// <summary>
    /// Changes the damage that the unit takes from weapon skills. Only one percentage applies at a time, that of the first effect. When it
    /// ends, the most recent of the remaining effects of this type takes over.
    /// </summary>
    private static void ResistWeaponHarm(AttributeEffectEvent c)
    {
        c.Attributes.UpdateArtifactResistanceHarmValue(c.Offset);
        if (c.IsUndo)
            c.Unit.ArtifactResistanceHarmPercent -= c.Effect._changeValue;
        if (c.Unit.ArtifactResistanceHarmPercent == 0 && (c.IsOn ? c.Effect : c.Buffs.FindSuccessor(c.Effect)) is { } effect)
            c.Unit.ArtifactResistanceHarmPercent = effect._changeValue = (int)effect._percent;
    }

    private static void ResistWeaponCure(AttributeEffectEvent c)
    {
        c.Attributes.UpdateArtifactResistanceCurePercent(c.Percent);
        c.Attributes.UpdateArtifactResistanceCureValue(c.Offset);
    }

    /// <summary>
    /// Changes the healing that the unit receives, if <paramref name="isAllowed"/> is true when the effect is applied. At the effect's end
    /// it is ignored: exactly what was applied is reverted, even if the sender has left since.
    /// </summary>
    private static void ModifyHealing(AttributeEffectEvent c, bool isAllowed)
    {
        if (c.IsOn)
            c.Effect._changeValue = isAllowed ? 1 : 0;
        if (c.Effect._changeValue == 0)
            return;
        c.Attributes.UpdateCureProCorrect(c.Percent * 0.01f);
        c.Attributes.UpdateCureValueCorrect(c.Offset);
    }
}
