namespace GameHost;

/// <summary>What a hit brings: the bonuses that the receiver's effects give it, and the effects that land.</summary>
public sealed partial class BufferManager
{
    /// <summary>The target condition under which the army kind or the race is enough.</summary>
    private const int KindOrRace = 1;

    /// <summary>Whether a mask over ranks, army kinds or races has this bit. An empty mask admits everybody.</summary>
    public static bool Admits(int mask, int bit) => mask <= 0 || (mask >> bit & 1) == 1;

    /// <summary>A hit that asks for a marker strikes harder where it finds it.</summary>
    public void UpdateFightInfoDetai(BattleHarmInfo child)
    {
        if (child._identifiersRequire > 0 && GetAttribute(child._identifiersRequire) is { } marker)
            AddDamage(child, marker._percent / 100f, marker._offset / 100f);
    }

    /// <summary>A skill to which he has been made vulnerable strikes harder.</summary>
    public void UpdateSkillDamagePercentInfo(BattleHarmInfo child)
    {
        if (mUnit.mSkillDamageOffsetDic.TryGetValue(child._skillSid, out var offset))
            AddDamage(child, offset.phyDamagePercent, offset.magicDamagePercent);
    }

    /// <summary>Takes the attribute effects out of a hit. Those that do not land go back to the pool; on the dead none does.</summary>
    public void UpdateFightInfoDetail_Attribute(BattleHarmInfo child)
    {
        var isDead = mUnit.UnitIsDead();
        using var removalDeferral = attributeList.DeferRemoval();
        while (TakeFirst(child.attributeList) is { } effect)
        {
            if (isDead || !IsApplicable(effect.Entry) || immunities.Blocks(effect) || IsAlreadyLifted(effect))
                Release(effect);
            else
                Admit(effect);
        }
    }

    /// <summary>Takes the periodic effects out of a hit. Those that do not land go back to the pool.</summary>
    public void UpdateFightInfoDetail_Sequelaee(BattleHarmInfo child)
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        while (TakeFirst(child.sequelaeList) is { } effect)
        {
            if (!IsApplicable(effect.Entry) || immunities.Blocks(effect))
                Release(effect);
            else
                Admit(effect);
        }
    }

    private static T? TakeFirst<T>(List<T> effects) where T : EffectRecord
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
        var rival = effect.IsLasting ? attributeList.FindStacked(effect) ?? FindSameControl(effect) : null;
        if (rival is { IsRefreshed: true })
        {
            rival.Restart();
            SetAttributeEffect(rival, Restart);
            Release(effect);
            return;
        }
        if (rival is not null)
            End(rival, EffectEvent.Replaced);
        UpdateAttribute(effect, !effect.IsLasting ? EffectEvent.AppliedOnce : rival is null ? EffectEvent.Applied
            : EffectEvent.AppliedAsReplacement);
        SetAttributeEffect(effect, Show);
        if (rival is null)
            Flash(effect.Entry);
        attributeList.Add(effect);
    }

    private void Admit(BattleFightInfo_Sequelae effect)
    {
        var rival = sequelaeList.FindStacked(effect);
        if (rival is null)
        {
            SetSequelaeEffect(effect, Show);
            Battlefield?.UpdateSequelaeTypeCount((int)effect._sequelaeid, true);
            sequelaeList.Add(effect);
            return;
        }
        if (rival.IsRefreshed)
        {
            rival.Restart();
            SetSequelaeEffect(rival, Restart);
            Release(effect);
            return;
        }
        sequelaeList.End(rival);
        SetSequelaeEffect(rival, Hide);
        SetSequelaeEffect(effect, Show);
        sequelaeList.Add(effect);
    }

    /// <summary>Whoever sends these, he carries one: the last to land decides how long it lasts.</summary>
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
            && (entry._targetCondType == KindOrRace ? isOfKind || isOfRace : isOfKind && isOfRace);
    }

    private bool IsApplicable(SequelaeData entry) =>
        Admits(entry._customization, mUnit.m_leader)
        && Admits(entry._targetArmyType, mUnit.m_numbering)
        && (entry._needAttribute == 0 || GetAttribute((SAttribute)entry._needAttribute) is not null);
}
