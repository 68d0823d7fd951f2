namespace GameHost;

/// <summary>Applies what a hit brings: bonus damage caused by the receiver's effects, and the hit's own effects.</summary>
public sealed partial class BufferManager
{
    /// <summary>
    /// Value of an attribute entry's <c>_targetCondType</c>: the effect applies if the unit has one of the required army types or one of
    /// the required races. With other values, it must have both.
    /// </summary>
    private const int ArmyTypeOrRace = 1;

    /// <summary>
    /// Whether a bit mask of allowed ranks, army types or races contains the value <paramref name="bit"/>. An empty mask allows all values.
    /// </summary>
    public static bool Admits(int mask, int bit) => mask <= 0 || (mask >> bit & 1) == 1;

    /// <summary>Raises the damage of a hit that requires a marker, if the unit has that marker.</summary>
    public void UpdateFightInfoDetai(BattleHarmInfo child)
    {
        if (child._identifiersRequire > 0 && GetAttribute(child._identifiersRequire) is { } marker)
            AddDamage(child, marker._percent / 100f, marker._offset / 100f);
    }

    /// <summary>Raises the damage of a hit, if the unit is vulnerable to the skill that has caused it.</summary>
    public void UpdateSkillDamagePercentInfo(BattleHarmInfo child)
    {
        if (mUnit.mSkillDamageOffsetDic.TryGetValue(child._skillSid, out var offset))
            AddDamage(child, offset.phyDamagePercent, offset.magicDamagePercent);
    }

    /// <summary>
    /// Moves the attribute effects of a hit to the unit. Those that do not apply return to the pool; none apply to a dead unit.
    /// </summary>
    public void UpdateFightInfoDetail_Attribute(BattleHarmInfo child)
    {
        var isDead = mUnit.UnitIsDead();
        using var removalDeferral = attributeList.DeferRemoval();
        while (RemoveFirst(child.attributeList) is { } effect)
        {
            if (isDead || !IsApplicable(effect.Definition) || immunities.Blocks(effect) || IsAlreadyLifted(effect))
                Release(effect);
            else
                Admit(effect);
        }
    }

    /// <summary>Moves the periodic effects of a hit to the unit. Those that do not apply return to the pool.</summary>
    public void UpdateFightInfoDetail_Sequelaee(BattleHarmInfo child)
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        while (RemoveFirst(child.sequelaeList) is { } effect)
        {
            if (!IsApplicable(effect.Definition) || immunities.Blocks(effect))
                Release(effect);
            else
                Admit(effect);
        }
    }

    private static T? RemoveFirst<T>(List<T> effects) where T : StatusEffect
    {
        if (effects.Count == 0)
            return null;
        var first = effects[0];
        effects.RemoveAt(0);
        return first;
    }

    private static void AddDamage(BattleHarmInfo hit, float physical, float magic)
    {
        hit._additionalDamagePercent_Phy += physical;
        hit._additionalDamagePercent_Mag += magic;
        foreach (var effect in hit.attributeList)
            effect.AddDamage(physical, magic);
        foreach (var effect in hit.sequelaeList)
            effect.AddDamage(physical, magic);
    }

    private void Admit(BattleFightInfo_Attribute effect)
    {
        var existing = effect.IsLasting ? attributeList.FindStacked(effect) ?? FindSameControl(effect) : null;
        if (existing is { IsRefreshed: true })
        {
            existing.Restart(effect);
            SetAttributeEffect(existing, Restart);
            Release(effect);
            return;
        }
        if (existing is not null)
            End(existing, AttributeEffectLifecycleEvent.Replaced);
        UpdateAttribute(
            effect,
            !effect.IsLasting ? AttributeEffectLifecycleEvent.AppliedOnce
            : existing is null ? AttributeEffectLifecycleEvent.Applied
            : AttributeEffectLifecycleEvent.AppliedAsReplacement);
        SetAttributeEffect(effect, Show);
        if (existing is null)
            PlayStartVisual(effect.Definition);
        attributeList.Add(effect);
    }

    private void Admit(BattleFightInfo_Sequelae effect)
    {
        var existing = sequelaeList.FindStacked(effect);
        if (existing is null)
        {
            SetSequelaeEffect(effect, Show);
            Battlefield?.UpdateSequelaeTypeCount((int)effect._sequelaeid, true);
            sequelaeList.Add(effect);
            return;
        }
        if (existing.IsRefreshed)
        {
            existing.Restart(effect);
            SetSequelaeEffect(existing, Restart);
            Release(effect);
            return;
        }
        sequelaeList.End(existing);
        SetSequelaeEffect(existing, Hide);
        SetSequelaeEffect(effect, Show);
        sequelaeList.Add(effect);
    }

    /// <summary>
    /// Returns the active effect of the same type if the new effect is a stun, pull, root or fear; otherwise null. A unit has at most one
    /// of each, regardless of the sender, so the new effect refreshes or replaces it.
    /// </summary>
    private BattleFightInfo_Attribute? FindSameControl(BattleFightInfo_Attribute effect) =>
        effect._attributeid is SAttribute.Faint or SAttribute.Attract or SAttribute.Binding or SAttribute.Fear
            ? GetAttribute(effect._attributeid)
            : null;

    private bool IsAlreadyLifted(BattleFightInfo_Attribute effect) =>
        effect._attributeid is SAttribute.Levitate or SAttribute.StrikeTofly && mUnit.Aerially();

    private bool IsApplicable(SattributeData entry)
    {
        var (isOfKind, isOfRace) = (Admits(entry._targetArmyType, mUnit.m_numbering), Admits(entry._targetRace, mUnit.m_Race));
        return Admits(entry._customization, mUnit.m_leader)
            && (entry._targetCondType == ArmyTypeOrRace ? isOfKind || isOfRace : isOfKind && isOfRace);
    }

    private bool IsApplicable(SequelaeData entry) =>
        Admits(entry._customization, mUnit.m_leader)
        && Admits(entry._targetArmyType, mUnit.m_numbering)
        && (entry._needAttribute == 0 || GetAttribute((SAttribute)entry._needAttribute) is not null);
}
