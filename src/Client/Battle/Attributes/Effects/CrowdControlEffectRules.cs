namespace GameHost;

/// <summary>Effects that put a unit into a state while they last, and effects that end others or kill the unit.</summary>
internal static class CrowdControlEffectRules
{
    public static readonly AttributeEffectRule[] Rules =
    [
        State(SAttribute.Faint, SoldierStateFlags.Stunned, c => c.Unit.StopAction("SetFaint", false)),
        Statue(SAttribute.Petrifaction, unit => unit.ShowPetrifactionMaterial(), unit => unit.HidePetrifactionMaterial()),
        Statue(SAttribute.Frozen, unit => unit.ShowFrozenMaterial(), unit => unit.HideFrozenMaterial()),
        State(SAttribute.Forbidden_Magic, SoldierStateFlags.Silenced),
        State(SAttribute.Fear, SoldierStateFlags.Afraid, c => c.Unit.StopAction("SetFear", false)),
        State(SAttribute.Binding, SoldierStateFlags.Bound, c => c.Attributes.StopForRoot(c.Effect)),
        new(SAttribute.Charm, Charm, IsExclusive: true, States: SoldierStateFlags.Charmed),
        new(SAttribute.Taunt, c => c.Attributes.SetTaunt(c.IsOn, c.Effect), IsExclusive: true),
        State(SAttribute.Blind, SoldierStateFlags.Blind),
        new(SAttribute.ConditionBuffBlindness, BlindUnderBuff, SkipsUndoWhenReplaced: true),
        State(SAttribute.Invincible, SoldierStateFlags.Invincible),
        State(SAttribute.Unit_Hide, SoldierStateFlags.Hidden),
        new(SAttribute.Hide_Blood_Slot, HideBar, IsExclusive: true),
        State(SAttribute.Cooperate, SoldierStateFlags.Cooperating),
        new(SAttribute.ShowRage, ShowRage),
        new(SAttribute.Morale, ChangeMorale),
        new(SAttribute.Unit_Dead, c => c.Unit.SetUnitDead(false, c.Effect._offset / 1000f)),

        new(SAttribute.Remove_SbuffCategory_Harm, c => c.Buffs.Dispel(c.Entry, SBuffSbuffCategory.SbuffCategory_Harm, false)),
        new(SAttribute.Remove_SbuffCategory_Harm_Higher, c => c.Buffs.Dispel(c.Entry, SBuffSbuffCategory.SbuffCategory_Harm, true)),
        new(SAttribute.Remove_SbuffCategory_Assist, c => c.Buffs.Dispel(c.Entry, SBuffSbuffCategory.SbuffCategory_Assist, false)),
        new(SAttribute.CleanAttributeByIdentifiers, CleanMarker),
        new(SAttribute.CleanSuddenStrikeStatus, EndSuddenStrike),
    ];

    private static AttributeEffectRule State(SAttribute id, SoldierStateFlags state, Action<AttributeEffectEvent>? begin = null) =>
        new(id, c =>
        {
            if (c.IsOn)
                begin?.Invoke(c);
        }, States: state);

    /// <summary>
    /// Creates the rule of a stun that also pauses the unit's animation and changes its material, such as petrifaction. The two functions
    /// show and hide the material.
    /// </summary>
    private static AttributeEffectRule Statue(SAttribute id, Action<CUnit> show, Action<CUnit> hide) => new(id, c =>
    {
        (c.IsOn ? show : hide)(c.Unit);
        if (c.IsOn)
            c.Unit.StopAction("SetFaint", false);
        if (c.Unit.IsPetrifaction || c.Unit.IsFrozen)
            c.Unit.SetAnimatorPause();
        else
            c.Unit.SetAnimatorResume();
    }, IsExclusive: true, States: SoldierStateFlags.Stunned);

    private static void Charm(AttributeEffectEvent c)
    {
        if (c.IsOn)
            c.Attributes.FollowSender(c.Effect);
        else
            c.Unit.CharmTargetUnit = null;
    }

    private static void BlindUnderBuff(AttributeEffectEvent c) =>
        c.Attributes.UpdateBlindnessForBuffTypeDic(c.Entry._conditionBuffType, c.Sign);

    private static void HideBar(AttributeEffectEvent c)
    {
        c.Attributes.Hideshadow(c.IsOn || c.Unit.m_skipStatus);
        if (c.IsOn)
            c.Unit.GetUIPanelManager()?.HideUiPanel(0f);
        else
            c.Unit.GetUIPanelManager()?.ShowUiPanel(c.Unit.m_skipStatus);
    }

    private static void ShowRage(AttributeEffectEvent c)
    {
        if (c.IsOn)
            c.Unit.ShowRage(c.Effect);
    }

    /// <summary>
    /// Reports a morale effect on a unit to its troop. The troop's morale changes only when enough of its units
    /// have reported the same effect.
    /// </summary>
    private static void ChangeMorale(AttributeEffectEvent c)
    {
        if (!c.Unit.UnitIsDead())
            c.Unit.m_Troop?.UpdateMoraleValue(c.Effect._key, c.Offset, c.IsUndo ? 1 : 0, c.Entry._reset);
    }

    /// <summary>
    /// Ends all effects that have the same marker as this one: on the sender if this effect's offset is positive, otherwise on the unit
    /// that has this effect.
    /// </summary>
    private static void CleanMarker(AttributeEffectEvent c) =>
        (c.Effect._offset > 0 ? c.Sender : c.Unit)?.GetBufferManager().CleanAttribute(c.Effect._identifiers);

    private static void EndSuddenStrike(AttributeEffectEvent c)
    {
        CleanMarker(c);
        c.Unit.m_SudenStrike = false;
    }
}
