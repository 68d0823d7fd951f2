namespace GameHost;

/// <summary>Effects that change what later hits and heals do to their carrier. They only note it; the hits look it up.</summary>
internal static class DefenceEffects
{
    /// <summary>The casters' passive skill without which their cut of heals does nothing.</summary>
    private const int SoulHeartSkill2 = 55002900;

    public static readonly EffectRule[] Rules =
    [
        new(SAttribute.Shield_Real, c => c.Attributes.SetShieldReal_Value(c.Effect, c.IsUndo ? 0 : ShieldOf(c))),
        new(SAttribute.Result_ADD_DEADLY, PreventDeath),
        new(SAttribute.Parry, Parry, PassesOn: true),
        new(SAttribute.Discount_Harm, DiscountPhysical),
        new(SAttribute.Discount_Front_Harm, c =>
        c.Attributes.SetDiscount_FrontHarm(c.OffsetPlusTruncatedPercentOf(c.Unit.Atk), PercentToFraction(c.Percent2))),
        new(SAttribute.Discount_Harm_Aggressivity, c => c.Unit.DiscountHarmAggressivity += (int)c.Percent),
        new(SAttribute.Discount_Harm_Defensive, c => c.Unit.DiscountHarmDefensive += (int)c.Percent),
        new(SAttribute.Discount_Harm_Surprise, c => c.Unit.DiscountHarmSurprise += (int)c.Percent),
        new(SAttribute.Discount_Harm_Shoot, c => c.Unit.DiscountHarmShoot += (int)c.Percent),
        new(SAttribute.Discount_Harm_Magic, c => c.Unit.DiscountHarmMagic += (int)c.Percent),
        new(SAttribute.Dodge_WithLong_Distance_Warrior, DodgeShots),
        new(SAttribute.Dodge_WithNear_Distance_Warrior, DodgeBlows),
        new(SAttribute.ArtifactResistanceHarm, ResistWeaponHarm),
        new(SAttribute.ArtifactResistanceCure, ResistWeaponCure),
        new(SAttribute.ADD_Cure_Value, c => CorrectHeals(c, when: true)),
        new(SAttribute.SUB_Cure_Value, c => CorrectHeals(c, when: c.Sender is not null)),
        new(SAttribute.SUB_Cure_Value_Soul_Heart, c => CorrectHeals(c, when: IsFromSoulHeart(c))),
    ];

    /// <summary>The way over the hundredfold rounds differently from one division, and the server counts on it.</summary>
    public static float PercentToFraction(float percent) => percent * 100f / 10000f;

    private static int ShieldOf(EffectContext c) => (int)(c.Percent2 / 100f * c.Unit.MaxHp) + c.FromSenderAttack;

    /// <summary>
    /// The offset is its charges, the percent the damage that a hit must exceed. They take the place of earlier ones; what is left of
    /// them lasts until no such effect does.
    /// </summary>
    private static void PreventDeath(EffectContext c)
    {
        if (c.IsOn)
            c.Unit.m_deadly_Info = new() { m_deadly = c.Offset, m_deadly_Value = (int)c.Percent };
        else if (c.Buffs.GetAttribute(SAttribute.Result_ADD_DEADLY) is null)
            c.Unit.m_deadly_Info = default;
    }

    private static bool IsFromSoulHeart(EffectContext c) => c.Sender?.Attributes.HasPassive(SoulHeartSkill2) == true;

    /// <summary>The flat value stays after its end, until the next one sets it.</summary>
    private static void Parry(EffectContext c)
    {
        c.Attributes.SetParryStructParryValue(c.IsUndo ? 0 : c.Offset);
        c.Unit.m_Parry_Info.m_parry = c.IsUndo ? 0 : (int)c.Percent;
        c.Unit.m_harm_phy = 0;
    }

    private static void DiscountPhysical(EffectContext c)
    {
        c.Attributes.SetDiscount_PhysicalHarm(c.Offset, PercentToFraction(c.Percent));
        if (c.Effect._identifiers != (int)Identifiers.Golden_Statue_Status)
            return;
        if (c.IsOn)
            c.Unit.ShowGoldStoneMaterial();
        else if (!c.Buffs.GetAttribute_Status((int)Identifiers.Golden_Statue_Status))
            c.Unit.HideGoldStoneMaterial();
    }

    private static void DodgeShots(EffectContext c)
    {
        c.Unit.m_dodge_With_Long_Distance_Warrion += c.Percent;
        c.Unit.m_dodge_With_Long_Distance_Warrion_Mod += c.Offset / 100;
    }

    private static void DodgeBlows(EffectContext c)
    {
        c.Unit.m_dodge_With_Near_Distance_Warrion += c.Percent;
        c.Unit.m_dodge_With_Near_Distance_Warrion_Mod += c.Offset / 100;
    }

    private static void ResistWeaponHarm(EffectContext c)
    {
        c.Attributes.UpdateArtifactResistanceHarmPercent(c.Percent);
        c.Attributes.UpdateArtifactResistanceHarmValue(c.Offset);
    }

    private static void ResistWeaponCure(EffectContext c)
    {
        c.Attributes.UpdateArtifactResistanceCurePercent(c.Percent);
        c.Attributes.UpdateArtifactResistanceCureValue(c.Offset);
    }

    /// <summary>Its end takes back what was given, also when the sender has left the battlefield since.</summary>
    private static void CorrectHeals(EffectContext c, bool when)
    {
        if (c.IsOn)
            c.Effect._changeValue = when ? 1 : 0;
        if (c.Effect._changeValue == 0)
            return;
        c.Attributes.UpdateCureProCorrect(c.Percent * 0.01f);
        c.Attributes.UpdateCureValueCorrect(c.Offset);
    }
}
