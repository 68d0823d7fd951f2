using Engine;

namespace GameHost;

/// <summary>Ends effects when their time or number of hits is up, or when they are removed.</summary>
public sealed partial class BufferManager
{
    /// <summary>Ends the expired attribute effects.</summary>
    public void UpdateFightInfoDetail_Attribute()
    {
        if (!attributeList.HasExpired)
            return;
        using var removalDeferral = attributeList.DeferRemoval();
        foreach (var effect in attributeList)
        {
            if (effect._timeOver)
                End(effect, AttributeEffectLifecycleEvent.Over);
        }
    }

    /// <summary>Ends the expired periodic effects, each after a last tick.</summary>
    public void UpdateFightInfoDetail_Sequelaee()
    {
        if (!sequelaeList.HasExpired)
            return;
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
        {
            if (!effect._timeOver)
                continue;
            PeriodicEffectRules.Tick(mUnit, effect);
            if (!effect.HasEnded)
                End(effect);
        }
    }

    /// <summary>Ends every attribute effect.</summary>
    public void CleanAllAttribute()
    {
        using var removalDeferral = attributeList.DeferRemoval();
        foreach (var effect in attributeList)
            End(effect, AttributeEffectLifecycleEvent.EndedWithAll);
        mUnit.ObserveList.Clear();
    }

    /// <summary>Ends all periodic effects of the unit, without a last tick, and all its immunities. Called at the end of a wave.</summary>
    internal void EndWave()
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
            End(effect);
        immunities.Clear();
    }

    /// <summary>Ends and undoes the lasting attribute effects with this marker or key.</summary>
    public void CleanAttribute(int identifiers, in StatusEffectKey nKey = default)
    {
        using var removalDeferral = attributeList.DeferRemoval();
        foreach (var effect in attributeList)
        {
            if (effect.IsLasting && effect.Matches(nKey, identifiers))
                End(effect, AttributeEffectLifecycleEvent.Over);
        }
    }

    /// <summary>Ends the periodic effects with this marker or key, without a last tick.</summary>
    public void CleanSequelaee(int identifiers, in StatusEffectKey nKey = default)
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
        {
            if (effect.Matches(nKey, identifiers))
                End(effect);
        }
    }

    /// <summary>Makes the lasting effect with this key expire in the next step. Returns false if there is none.</summary>
    public bool CleanBattleFightInfo_Attribute_Delay_OneFrame(in StatusEffectKey nKey)
    {
        if (GetAttribute(nKey) is not { } effect)
            return false;
        effect._timeCur = effect._time;
        return true;
    }

    /// <summary>
    /// Counts a hit that this unit has dealt with a skill. Effects of the unit that last for a number of hits with that skill expire after
    /// the last one.
    /// </summary>
    public void UpdateAttributeHarmCount(uint senderUid, int sid)
    {
        if (senderUid != mUnit.uID)
            return;
        foreach (var effect in attributeList)
        {
            if (effect is not { _timeOver: false, _sbuffType: SBuffType.SBuffType_HarmCount, _harmCount: > 0 })
                continue;
            var counted = effect.Definition._conditionSid is not 0 and var named
                ? named
                : mUnit.GetInitiativenessManager().GetCommonSkill()._sid;
            if (sid == counted && --effect._harmCount <= 0)
                attributeList.Expire(effect);
        }
    }

    /// <summary>
    /// Ends the unit's beneficial or harmful effects (and those without a category) that are weaker than the dispelling attribute entry, or
    /// all of them with <paramref name="ofAnyStrength"/>. The entry can be limited to one buff type. Suppressing effects remain.
    /// </summary>
    internal void Dispel(SattributeData dispel, SBuffSbuffCategory category, bool ofAnyStrength)
    {
        using var periodic = sequelaeList.DeferRemoval();
        using var attributes = attributeList.DeferRemoval();
        foreach (var effect in sequelaeList)
        {
            if (Yields(effect))
                End(effect);
        }
        foreach (var effect in attributeList)
        {
            if (Yields(effect))
                End(effect, AttributeEffectLifecycleEvent.Over);
        }

        bool Yields(StatusEffect effect) =>
            effect is { IsLasting: true, _sbuffType: not SBuffType.SBuffType_Suppress }
            && (effect._sbuffCategory == category || effect._sbuffCategory == SBuffSbuffCategory.SbuffCategory_Nothing)
            && (dispel._disperseType == 0 || dispel._disperseType == (int)effect._sbuffType)
            && (ofAnyStrength || effect._sbuffLev < dispel._sbuffLev);
    }

    private void AgeAttributeEffects()
    {
        foreach (var effect in attributeList)
        {
            effect._timeCur += Time.FixedStep;
            if (effect._timeCur >= effect._time || effect.IsConsumed)
                attributeList.Expire(effect);
        }
    }

    private void UpdateSequelaeExt()
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
        {
            if (effect._timeOver)
                continue;
            effect._timeOffset += Time.FixedStep;
            if (effect._timeOffset >= effect.Interval)
            {
                effect._timeOffset -= effect.Interval;
                PeriodicEffectRules.Tick(mUnit, effect);
            }
            effect._timeCur += Time.FixedStep;
            if (effect._timeCur < effect._time)
                continue;
            effect._timeOffset = 0f;
            sequelaeList.Expire(effect);
        }
    }

    /// <summary>
    /// Ends an attribute effect, hides its visuals, and reverts what it has changed.
    /// The changes of a one-time effect remain, unless another effect replaces it.
    /// </summary>
    private void End(BattleFightInfo_Attribute effect, AttributeEffectLifecycleEvent reason)
    {
        attributeList.End(effect);
        if (effect.IsLasting || reason == AttributeEffectLifecycleEvent.Replaced)
            UpdateAttribute(effect, reason);
        SetAttributeEffect(effect, Hide);
    }

    private void End(BattleFightInfo_Sequelae effect)
    {
        sequelaeList.End(effect);
        SetSequelaeEffect(effect, Hide);
        Battlefield?.UpdateSequelaeTypeCount((int)effect._sequelaeid, false);
    }
}
