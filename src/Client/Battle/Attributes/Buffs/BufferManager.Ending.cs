using Engine;

namespace GameHost;

/// <summary>How effects end: by their time, by the hits that they last, or cleaned away.</summary>
public sealed partial class BufferManager
{
    /// <summary>Ends the attribute effects that have run out.</summary>
    public void UpdateFightInfoDetail_Attribute()
    {
        if (!attributeList.HasExpired)
            return;
        using var removalDeferral = attributeList.DeferRemoval();
        foreach (var effect in attributeList)
        {
            if (effect._timeOver)
                End(effect, EffectEvent.Over);
        }
    }

    /// <summary>Ends the periodic effects that have run out, each with a last tick.</summary>
    public void UpdateFightInfoDetail_Sequelaee()
    {
        if (!sequelaeList.HasExpired)
            return;
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
        {
            if (!effect._timeOver)
                continue;
            PeriodicEffects.Tick(mUnit, effect);
            if (!effect.HasEnded)
                End(effect);
        }
    }

    /// <summary>Ends every attribute effect.</summary>
    public void CleanAllAttribute()
    {
        using var removalDeferral = attributeList.DeferRemoval();
        foreach (var effect in attributeList)
            End(effect, EffectEvent.EndedWithAll);
        mUnit.ObserveList.Clear();
    }

    /// <summary>Ends every periodic effect, without a last tick, and every immunity.</summary>
    internal void EndWave()
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
            End(effect);
        immunities.Clear();
    }

    /// <summary>Undoes the lasting attribute effects with this marker or this key.</summary>
    public void CleanAttribute(int identifiers, in EffectKey nKey = default)
    {
        using var removalDeferral = attributeList.DeferRemoval();
        foreach (var effect in attributeList)
        {
            if (effect.IsLasting && effect.Matches(nKey, identifiers))
                End(effect, EffectEvent.Over);
        }
    }

    /// <summary>Ends the periodic effects with this marker or this key, without a last tick.</summary>
    public void CleanSequelaee(int identifiers, in EffectKey nKey = default)
    {
        using var removalDeferral = sequelaeList.DeferRemoval();
        foreach (var effect in sequelaeList)
        {
            if (effect.Matches(nKey, identifiers))
                End(effect);
        }
    }

    /// <summary>Lets the lasting effect with this key run out in the next step. False when he carries none.</summary>
    public bool CleanBattleFightInfo_Attribute_Delay_OneFrame(in EffectKey nKey)
    {
        if (GetAttribute(nKey) is not { } effect)
            return false;
        effect._timeCur = effect._time;
        return true;
    }

    /// <summary>Counts a hit that he has dealt against those of his effects that last so many hits of that skill.</summary>
    public void UpdateAttributeHarmCount(uint senderUid, int sid)
    {
        if (senderUid != mUnit.uID)
            return;
        foreach (var effect in attributeList)
        {
            if (effect is not { _timeOver: false, _sbuffType: SBuffType.SBuffType_HarmCount, _harmCount: > 0 })
                continue;
            var counted = effect.Entry._conditionSid is not 0 and var named
                ? named
                : mUnit.GetInitiativenessManager().GetCommonSkill()._sid;
            if (sid == counted && --effect._harmCount <= 0)
                attributeList.Expire(effect);
        }
    }

    /// <summary>
    /// Ends the lasting effects of a category, or of none, that are weaker than <paramref name="dispel"/> and of the type that it
    /// names, if it names one. A suppression is never dispelled.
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
                End(effect, EffectEvent.Over);
        }

        bool Yields(EffectRecord effect) =>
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
                PeriodicEffects.Tick(mUnit, effect);
            }
            effect._timeCur += Time.FixedStep;
            if (effect._timeCur < effect._time)
                continue;
            effect._timeOffset = 0f;
            sequelaeList.Expire(effect);
        }
    }

    /// <summary>What is done once stays done, unless another takes its place.</summary>
    private void End(BattleFightInfo_Attribute effect, EffectEvent how)
    {
        attributeList.End(effect);
        if (effect.IsLasting || how == EffectEvent.Replaced)
            UpdateAttribute(effect, how);
        SetAttributeEffect(effect, Hide);
    }

    private void End(BattleFightInfo_Sequelae effect)
    {
        sequelaeList.End(effect);
        SetSequelaeEffect(effect, Hide);
        Battlefield?.UpdateSequelaeTypeCount((int)effect._sequelaeid, false);
    }
}
