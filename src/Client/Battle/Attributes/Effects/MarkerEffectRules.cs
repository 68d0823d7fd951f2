namespace GameHost;

/// <summary>Markers and stacks of individual unit types, which their other effects and passive skills read.</summary>
internal static class MarkerEffectRules
{
    public static readonly AttributeEffectRule[] Rules =
    [
        Stacks(SAttribute.Damnation, unit => unit.getDamnationLayers(), (unit, stacks) => unit.setDamnationLayers(stacks)),
        Stacks(SAttribute.TigersHarmCountStatus, unit => unit.getTigersHarmCoun(), (unit, stacks) => unit.setTigersHarmCoun(stacks)),
        Stacks(SAttribute.DwarfHarmCountStatus, unit => unit.getDwarfHarmCoun(), (unit, stacks) => unit.setDwarfHarmCoun(stacks)),
        new(SAttribute.Curse, Curse, SkipsUndoWhenReplaced: true),
        new(SAttribute.ScorpionKing_Poisoning, Poison, SkipsUndoWhenReplaced: true),
        new(SAttribute.Burn, Burn, SkipsUndoWhenReplaced: true),
        new(SAttribute.Strengthen_Flame, StrengthenFlame, SkipsUndoWhenReplaced: true, IsExclusive: true),
        new(SAttribute.Feed, Feed, IsExclusive: true),
        new(SAttribute.Tipsy, ChangeTipsiness),
        new(SAttribute.Focus_Gold, Focus),
        new(SAttribute.Focus_Silver, Focus),
        new(SAttribute.AddDoubleHitPoint, c => c.Sender?.doubleHitPoint += c.Effect._offset),
        Permanent(SAttribute.Soul_Reap, ReapSoul),
        Permanent(SAttribute.Medusa_ATK, GrantAttack),
        Permanent(SAttribute.Medusa_HitRate, GrantHitRate),
        new(SAttribute.Medusa_Dead, RevokeGrants),
    ];

    /// <summary>
    /// Creates the rule of an effect that adds 1 to one of the carrier's counters, which the two functions read and write. As soon as one
    /// effect of this type ends, the counter returns to 0.
    /// </summary>
    private static AttributeEffectRule Stacks(SAttribute id, Func<AttributeManager, int> get, Action<AttributeManager, int> set) =>
        new(id, c => set(c.Attributes, c.IsUndo ? 0 : get(c.Attributes) + 1), SkipsUndoWhenReplaced: true);

    /// <summary>Creates the rule of an effect whose change is never reverted, not even when the effect ends.</summary>
    private static AttributeEffectRule Permanent(SAttribute id, Action<AttributeEffectEvent> grant) => new(id, c =>
    {
        if (c.IsOn)
            grant(c);
    });

    /// <summary>
    /// Adds a stack of the curse. Each stack changes the physical damage that the unit takes, and all end together with the first curse.
    /// Until then the sender is notified of the unit's effects.
    /// </summary>
    private static void Curse(AttributeEffectEvent c)
    {
        var stacks = c.Attributes.getCurseLayers();
        if (c.IsOn && stacks >= c.Entry._conditionLayers)
            return;
        c.Attributes.setCurseLayers(c.IsUndo ? 0 : stacks + 1);
        UpdateObserver(c);
        var change = c.IsUndo ? -c.Unit.CurseHarm : c.Effect._percent / 100f * (c.Attributes.getCurseLayers() - stacks);
        c.Unit.CurseHarm += change;
        c.Attributes.SetDiscount_PhysicalHarm(0, change);
    }

    /// <summary>
    /// Lets the sender observe all changes to the unit's status effects, from the unit's first poison until its last one ends.
    /// </summary>
    private static void Poison(AttributeEffectEvent c)
    {
        if (c.IsOn || c.Buffs.GetAttribute(SAttribute.ScorpionKing_Poisoning) is null)
            UpdateObserver(c);
    }

    private static void UpdateObserver(AttributeEffectEvent c)
    {
        if (c.Sender is not { } sender)
            return;
        if (c.IsUndo)
            c.Unit.ObserveList.Remove(sender);
        else if (!c.Unit.ObserveList.Contains(sender))
            c.Unit.ObserveList.Add(sender);
    }

    /// <summary>
    /// Adds stacks of burning. The first percentage is their number, the second their maximum, and the offset the multiplier in hundredths.
    /// </summary>
    private static void Burn(AttributeEffectEvent c)
    {
        ref var burn = ref c.Unit.m_Burn_Info;
        burn.m_MaxLayer = (int)c.Effect._percent2;
        if (c.IsUndo)
            (burn.m_Layer, burn.m_Multiple) = (0, 0f);
        else if (burn.m_Layer < burn.m_MaxLayer)
            (burn.m_Layer, burn.m_Multiple) = (burn.m_Layer + (int)c.Percent, burn.m_Multiple + c.Offset / 100);
    }

    private static void StrengthenFlame(AttributeEffectEvent c) => c.Unit.m_Strengthen_Flame = c.IsUndo ? default : new Strengthen_Flame
    {
        m_Strengthen_Flame_Status = true,
        m_BattleUid = c.Offset,
        m_Strengthen_Flame_Multiple_Long = (int)c.Percent,
        m_Strengthen_Flame_Multiple_Near = (int)c.Percent2,
    };

    private static void Feed(AttributeEffectEvent c)
    {
        if (c.IsUndo)
        {
            c.Attributes.SetFeedLayers(0, 0f, 0);
            return;
        }
        c.Unit.m_harm_phy = 0;
        c.Attributes.SetFeedLayers(1, c.Percent, c.Offset);
    }

    private static void ChangeTipsiness(AttributeEffectEvent c)
    {
        c.Attributes.UpdateTipsy((int)c.Percent, (int)c.Effect._percent2);
        c.Unit.m_skillFrequency += c.Sign;
    }

    /// <summary>
    /// Sets the value of a focus: some effects only damage units that have this marker, and some attackers
    /// trigger their addition skills more often against them. The effect's second percentage selects one of three
    /// types, the first is the value. At the effect's end the value becomes negative, which counts as no focus.
    /// </summary>
    private static void Focus(AttributeEffectEvent c)
    {
        c.Attributes.UpdateFocus((int)c.Effect._percent2, (int)c.Percent);
        c.Unit.m_Probability_Buff += (int)c.Percent;
    }

    /// <summary>
    /// Raises the unit's attack and its number of collected souls, a counter that some of its effects add to their damage. Both rise twice
    /// as much while the unit's target is a leader.
    /// </summary>
    private static void ReapSoul(AttributeEffectEvent c)
    {
        var worth = c.Unit.CurTargetUnit is { m_leader: > 0 } ? 2 : 1;
        c.Unit.AtkExt += (int)(c.Unit.Atk * (c.Percent2 / 100f * worth));
        c.Attributes.UpdateSoulJudge(c.Offset * worth);
    }

    private static void GrantAttack(AttributeEffectEvent c)
    {
        var attack = c.OffsetPlusTruncatedPercentOf(c.Unit.Atk);
        c.Attributes.UpdateMedusaAdditionATK(attack);
        c.Unit.AtkExt += attack;
    }

    private static void GrantHitRate(AttributeEffectEvent c)
    {
        var (rating, correction) = StatEffectRules.ChangeHitRate(c);
        c.Attributes.UpdateMedusaAdditionHitRate(rating);
        c.Attributes.UpdateMedusaAdditionHitRateAmend(correction);
    }

    private static void RevokeGrants(AttributeEffectEvent c)
    {
        var (attributes, unit) = (c.Attributes, c.Unit);
        if (!BufferManager.Admits(c.Entry._targetRace, unit.m_Race))
            return;
        unit.AtkExt -= (int)unit.m_medusaAdditionATK;
        attributes.UpdateHitRate(-unit.m_medusaAdditionHitRate);
        attributes.UpdateHitRateMod(-unit.m_medusaAdditionHitRateAmend);
        unit.m_medusaAdditionATK = unit.m_medusaAdditionHitRate = unit.m_medusaAdditionHitRateAmend = 0f;
    }
}
