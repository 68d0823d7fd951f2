/*
 * Maps attribute ids to the actions that carry them out on a soldier. An action receives an
 * EffectChange, whose IsOn tells the start of an effect from its end, so one rule can both set a
 * state and clear it. Short actions are lambdas in the table, longer ones are the methods below
 * it. The actions keep nothing here: they change the carrier, his attributes, his buffs or his
 * troop, or the sender's buffs.
 */
namespace GameHost;

/// <summary>Effects that put a soldier into a state while they last, and those that end other effects, or him.</summary>
internal static class ControlEffects
{
    /// <summary>
    /// Rules that do not look at IsOn, such as the dispels, do the same whenever they are run.
    /// Unit_Dead divides its offset by 1000 as a float, so 1500 becomes 1.5.
    /// </summary>
    public static readonly EffectRule[] Rules =
    [
        new(SAttribute.Faint, c => c.Attributes.SetFaint(c.IsOn)),
        new(SAttribute.Petrifaction, c => Stiffen(c, unit => unit.ShowPetrifactionMaterial(), unit => unit.HidePetrifactionMaterial())),
        new(SAttribute.Frozen, c => Stiffen(c, unit => unit.ShowFrozenMaterial(), unit => unit.HideFrozenMaterial())),
        new(SAttribute.Forbidden_Magic, c => c.Attributes.SetForbiddenMagic(c.IsOn)),
        new(SAttribute.Fear, c => c.Attributes.SetKongJu(c.IsOn)),
        new(SAttribute.Binding, c => c.Attributes.SetBinding(c.IsOn, c.Effect)),
        new(SAttribute.Charm, c => c.Attributes.SetCharm(c.IsOn, c.Effect)),
        new(SAttribute.Taunt, c => c.Attributes.SetTaunt(c.IsOn, c.Effect)),
        new(SAttribute.Blind, c => c.Unit.m_blind = c.IsOn),
        new(SAttribute.ConditionBuffBlindness, BlindUnderBuff, CarriesOver: true),
        new(SAttribute.Invincible, c => c.Attributes.SetInvincible(c.IsOn)),
        new(SAttribute.Unit_Hide, c => c.Attributes.SetUnitHide(c.IsOn)),
        new(SAttribute.Hide_Blood_Slot, HideBar),
        new(SAttribute.Cooperate, c => c.Attributes.SetCooperate(c.IsOn)),
        new(SAttribute.ShowRage, ShowRage),
        new(SAttribute.Morale, ChangeMorale),
        new(SAttribute.Unit_Dead, c => c.Unit.SetUnitDead(false, c.Effect._offset / 1000f)),

        new(SAttribute.Remove_SbuffCategory_Harm, c => c.Buffs.Dispel(c.Entry, SBuffSbuffCategory.SbuffCategory_Harm, false)),
        new(SAttribute.Remove_SbuffCategory_Harm_Higher, c => c.Buffs.Dispel(c.Entry, SBuffSbuffCategory.SbuffCategory_Harm, true)),
        new(SAttribute.Remove_SbuffCategory_Assist, c => c.Buffs.Dispel(c.Entry, SBuffSbuffCategory.SbuffCategory_Assist, false)),
        new(SAttribute.CleanAttributeByIdentifiers, CleanMarker),
        new(SAttribute.CleanSuddenStrikeStatus, EndSuddenStrike),
    ];

    /// <summary>A stun in which he stands as a statue.</summary>
    private static void Stiffen(EffectChange c, Action<CUnit> show, Action<CUnit> hide)
    {
        // The same switch that Faint uses, so both statue effects stun through SetFaint and add
        // only the paused animation and the material.
        c.Attributes.SetFaint(c.IsOn);
        if (c.IsOn)
            c.Unit.SetAnimatorPause();
        else
            c.Unit.SetAnimatorResume();
        (c.IsOn ? show : hide)(c.Unit);
    }

    /// <summary>
    /// Passes a sign instead of a flag, together with the buff type on which the blindness depends.
    /// </summary>
    private static void BlindUnderBuff(EffectChange c) => c.Attributes.UpdateBlindnessForBuffTypeDic(c.Entry._conditionBuffType, c.Sign);

    private static void HideBar(EffectChange c)
    {
        // While m_skipStatus is set, the end of the effect still passes true here. The panel may
        // be missing, and then only this call takes effect.
        c.Attributes.Hideshadow(c.IsOn || c.Unit.m_skipStatus);
        if (c.IsOn)
            c.Unit.GetUIPanelManager()?.HideUiPanel(0f);
        else
            c.Unit.GetUIPanelManager()?.ShowUiPanel(c.Unit.m_skipStatus);
    }

    private static void ShowRage(EffectChange c)
    {
        // The end of the effect does nothing here.
        if (c.IsOn)
            c.Unit.ShowRage(c.Effect);
    }

    /// <summary>He only reports it: his troop changes its morale when enough of its soldiers have.</summary>
    private static void ChangeMorale(EffectChange c)
    {
        // The dead do not report, nor does a soldier without a troop. The third argument is 1 when
        // the effect is undone and 0 when it begins.
        if (!c.Unit.UnitIsDead())
            c.Unit.m_Troop?.UpdateMoraleValue(c.Effect._key, c.Offset, c.IsUndo ? 1 : 0, c.Entry._reset);
    }

    /// <summary>With an offset on the sender, otherwise on the carrier.</summary>
    private static void CleanMarker(EffectChange c) =>
        (c.Effect._offset > 0 ? c.Sender : c.Unit)?.GetBufferManager().CleanAttribute(c.Effect._identifiers);

    private static void EndSuddenStrike(EffectChange c)
    {
        // This may clean the sender's buffs, or nobody's if the sender is not found. The status
        // below is ended on the carrier in either case.
        CleanMarker(c);
        c.Attributes.SetSudenStrike(false);
    }
}
