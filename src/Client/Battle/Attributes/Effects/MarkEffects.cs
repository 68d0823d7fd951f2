/*
 * Maps status-effect ids to handlers that write counters, flags and bonuses onto the unit carrying
 * the effect, or in one case onto its sender. A handler gets the same kind of context when an
 * effect starts and when it ends, and tells the two apart by IsOn, IsUndo or signed values.
 * Layered effects count up per start and drop to 0 at the first end. The Medusa grants instead
 * outlive their effects: they add up in totals on the unit until RevokeGrants subtracts them.
 */
namespace GameHost;

/// <summary>The marks and layers of single kinds of soldiers, which their other effects and their passive skills read.</summary>
internal static class MarkEffects
{
    public static readonly EffectRule[] Rules =
    [
        Layers(SAttribute.Damnation, marks => marks.getDamnationLayers(), (marks, layers) => marks.setDamnationLayers(layers)),
        Layers(SAttribute.TigersHarmCountStatus, marks => marks.getTigersHarmCoun(), (marks, layers) => marks.setTigersHarmCoun(layers)),
        Layers(SAttribute.DwarfHarmCountStatus, marks => marks.getDwarfHarmCoun(), (marks, layers) => marks.setDwarfHarmCoun(layers)),
        new(SAttribute.Curse, Curse, CarriesOver: true),
        new(SAttribute.ScorpionKing_Poisoning, Poison, CarriesOver: true),
        new(SAttribute.Burn, Burn, CarriesOver: true),
        new(SAttribute.Strengthen_Flame, StrengthenFlame, CarriesOver: true, PassesOn: true),
        new(SAttribute.Feed, Feed, PassesOn: true),
        new(SAttribute.Tipsy, Drink),
        new(SAttribute.Focus_Gold, Focus),
        new(SAttribute.Focus_Silver, Focus),
        new(SAttribute.AddDoubleHitPoint, c => c.Sender?.doubleHitPoint += c.Effect._offset),
        Grant(SAttribute.Soul_Reap, ReapSoul),
        Grant(SAttribute.Medusa_ATK, GrantAttack),
        Grant(SAttribute.Medusa_HitRate, GrantHitRate),
        new(SAttribute.Medusa_Dead, RevokeGrants),
    ];

    /// <summary>One more with each that lands; all go when one ends.</summary>
    private static EffectRule Layers(SAttribute id, Func<AttributeManager, int> get, Action<AttributeManager, int> set) =>
        new(id, c => set(c.Attributes, c.IsUndo ? 0 : get(c.Attributes) + 1), CarriesOver: true);

    /// <summary>Stays when its effect ends.</summary>
    private static EffectRule Grant(SAttribute id, Action<EffectContext> grant) => new(id, c =>
    {
        // The end event is dropped here, so a granted bonus needs its own way back if it is ever
        // to be removed.
        if (c.IsOn)
            grant(c);
    });

    /// <summary>Each layer changes the physical damage that he takes. The sender watches him meanwhile.</summary>
    private static void Curse(EffectContext c)
    {
        var layers = c.Attributes.getCurseLayers();
        // With a limit of 3, the third curse still adds a layer and the fourth changes nothing. A
        // limit of 0 blocks every curse.
        if (c.IsOn && layers >= c.Entry._conditionLayers)
            return;
        c.Attributes.setCurseLayers(c.IsUndo ? 0 : layers + 1);
        Watch(c);
        // Uses the difference in layers, so the same line applies and reverts. At 10 percent,
        // going from 2 to 3 layers adds 0.1, and an end at 3 layers gives -0.3. A further end
        // finds 0 layers and changes nothing.
        c.Attributes.SetDiscount_PhysicalHarm(0, c.Effect._percent / 100f * (c.Attributes.getCurseLayers() - layers));
    }

    /// <summary>The sender watches him until the last poison has ended.</summary>
    private static void Poison(EffectContext c)
    {
        // On an end, this relies on the ended poison having already left Buffs; otherwise the
        // lookup would still find it and the sender would stay in the list.
        if (c.IsOn || c.Buffs.GetAttribute(SAttribute.ScorpionKing_Poisoning) is null)
            Watch(c);
    }

    private static void Watch(EffectContext c)
    {
        if (c.Sender is not { } sender)
            return;
        // The list holds a sender at most once through this method, so a single Remove is enough
        // however many effects it applied.
        if (c.IsUndo)
            c.Unit.ObserveList.Remove(sender);
        else if (!c.Unit.ObserveList.Contains(sender))
            c.Unit.ObserveList.Add(sender);
    }

    /// <summary>The percent is the layers that it adds, the second their most, the offset the multiple in hundredths.</summary>
    private static void Burn(EffectContext c)
    {
        // The reference makes the assignments below write to the unit's own field.
        ref var burn = ref c.Unit.m_Burn_Info;
        burn.m_MaxLayer = (int)c.Effect._percent2;
        if (c.IsUndo)
            (burn.m_Layer, burn.m_Multiple) = (0, 0f);
        else if (burn.m_Layer < burn.m_MaxLayer)
            (burn.m_Layer, burn.m_Multiple) = (burn.m_Layer + (int)c.Percent, burn.m_Multiple + c.Offset / 100);
    }

    /// <summary>
    /// A new effect overwrites the whole value instead of adding to it.
    /// </summary>
    private static void StrengthenFlame(EffectContext c) => c.Unit.m_Strengthen_Flame = c.IsUndo ? default : new Strengthen_Flame
    {
        m_Strengthen_Flame_Status = true,
        m_BattleUid = c.Offset,
        m_Strengthen_Flame_Multiple_Long = (int)c.Percent,
        m_Strengthen_Flame_Multiple_Near = (int)c.Percent2,
    };

    private static void Feed(EffectContext c)
    {
        if (c.IsUndo)
        {
            c.Attributes.SetFeedLayers(0, 0f, 0);
            return;
        }
        // Restarts this tally with each feeding; the end leaves it untouched.
        c.Unit.m_harm_phy = 0;
        c.Attributes.SetFeedLayers(1, c.Percent, c.Offset);
    }

    private static void Drink(EffectContext c)
    {
        c.Attributes.UpdateTipsy((int)c.Percent, (int)c.Effect._percent2);
        c.Unit.m_skillFrequency += c.Sign;
    }

    /// <summary>The second percent is the type. The end leaves a focus below 0, which counts as none.</summary>
    private static void Focus(EffectContext c)
    {
        // The type comes from the raw effect, so start and end address the same focus, while the
        // signed percent reverses the value.
        c.Attributes.UpdateFocus((int)c.Effect._percent2, (int)c.Percent);
        c.Unit.m_Probability_Buff += (int)c.Percent;
    }

    /// <summary>The soul of a leader counts twice.</summary>
    private static void ReapSoul(EffectContext c)
    {
        // Having no target counts as 1. With 200 attack and 25 percent, the gain is 50, or 100
        // against a leader.
        var worth = c.Unit.CurTargetUnit is { m_leader: > 0 } ? 2 : 1;
        c.Unit.AtkExt += (int)(c.Unit.Atk * (c.Percent2 / 100f * worth));
        c.Attributes.UpdateSoulJudge(c.Offset * worth);
    }

    private static void GrantAttack(EffectContext c)
    {
        // Computed once, so that the recorded total and the applied bonus match even if the attack
        // changes later.
        var attack = c.OffsetPlusTruncatedPercentOf(c.Unit.Atk);
        c.Attributes.UpdateMedusaAdditionATK(attack);
        c.Unit.AtkExt += attack;
    }

    private static void GrantHitRate(EffectContext c)
    {
        // This call already changes the hit rate; the lines below only record the amounts for
        // RevokeGrants.
        var (rating, correction) = StatEffects.ChangeHitRate(c);
        c.Attributes.UpdateMedusaAdditionHitRate(rating);
        c.Attributes.UpdateMedusaAdditionHitRateAmend(correction);
    }

    private static void RevokeGrants(EffectContext c)
    {
        var (attributes, unit) = (c.Attributes, c.Unit);
        if (!BufferManager.Admits(c.Entry._targetRace, unit.m_Race))
            return;
        unit.AtkExt -= (int)unit.m_medusaAdditionATK;
        attributes.UpdateHitRate(-unit.m_medusaAdditionHitRate);
        attributes.UpdateHitRateMod(-unit.m_medusaAdditionHitRateAmend);
        // Clearing the totals makes a repeated call, such as the one at this effect's own end,
        // subtract 0.
        unit.m_medusaAdditionATK = unit.m_medusaAdditionHitRate = unit.m_medusaAdditionHitRateAmend = 0f;
    }
}
