namespace GameHost;

/// <summary>Creates the status effects that an effect unit leaves on a soldier, and adds them to the hit message.</summary>
internal sealed class StatusEffectBuilder(
    RecordPool<BattleFightInfo_Attribute> attributePool, RecordPool<BattleFightInfo_Sequelae> periodicPool, BattlefieldLogic battlefield)
{
    /// <summary>Exclusive upper limit of the random number with which all attribute entries of a list are tested.</summary>
    private const int SharedRollLimit = 99;

    /// <summary>
    /// Attribute entry that changes nothing on the soldier it is applied to,
    /// but calls <see cref="CUnit.UpdateSenderStatus"/> of the sender.
    /// </summary>
    public static readonly SattributeData SenderStatusCallback =
        new() { _attributesid = (int)SAttribute.UpdateSenderStatus, _additive_s = 1 };

    /// <summary>
    /// Attribute entry that changes nothing on the soldier it is applied to,
    /// but calls <see cref="CUnit.UpdateSenderSenderUseUid"/> of the sender.
    /// </summary>
    public static readonly SattributeData SenderUseUidCallback =
        new() { _attributesid = (int)SAttribute.UpdateSenderUseUid, _additive_s = 1 };

    private readonly Dictionary<uint, CUnit> neighbours = [];
    private long lastCopy;

    public void AnalysisAttributeData(
        in SkillEffectContext context, CUnit receiver, List<SattributeData>? entries, BattleHarmInfo message)
    {
        if (entries is not { Count: > 0 })
            return;
        var sharedRoll = Util.Random(0, SharedRollLimit);
        var sender = context.Caster.Unit;
        foreach (var entry in entries)
        {
            if (!StatusEffectConditions.AreMet(entry, context, receiver, sharedRoll, out var layers))
                continue;
            var record = AddEffect(entry, context, message);
            Scale(record, layers, sender?.Attributes.GeteATKAttributeModifyTimeDic(entry._attributesid) ?? 0f);
            if (CanAddValue(receiver, entry))
                AddValues(record, entry);
            if (entry._actionName.IsResourceName())
                sender?.GetStatusManager().ChangeAnimation(entry._actionName, entry._actionDelay);
        }
    }

    public void AnalysissequelaeData(in SkillEffectContext context, List<SequelaeData>? entries, BattleHarmInfo message)
    {
        foreach (var entry in entries.AsSpanOrEmpty())
        {
            var record = periodicPool.Acquire();
            record.Fill(entry);
            CopyHitData(record, context, message, entry._sequelaeid);
            message.sequelaeList.Add(record);
        }
    }

    /// <summary>
    /// Creates the status effect that an attribute entry describes, adds it to a hit message, and returns it.
    /// Does not test the entry's conditions.
    /// </summary>
    public BattleFightInfo_Attribute AddEffect(SattributeData entry, in SkillEffectContext context, BattleHarmInfo message)
    {
        var record = attributePool.Acquire();
        record.Fill(entry);
        record._atkSkill = context.Effect.AtkBase + context.Effect.AtkExtLv;
        record._senderPosition = context.Caster.Unit?.Owner.Position ?? default;
        CopyHitData(record, context, message, entry._attributesid);
        message.attributeList.Add(record);
        return record;
    }

    /// <summary>
    /// Copies data of a hit, such as its sender and the sender's attack, to a status effect. The effect needs them after the hit message
    /// has been processed.
    /// </summary>
    private void CopyHitData(StatusEffect record, in SkillEffectContext context, BattleHarmInfo message, int id)
    {
        var effect = context.Effect;
        record._key = new StatusEffectKey(effect._sid, effect._uid, id, record._additive_s != 0 ? 0 : ++lastCopy);
        (record._sid, record._targetPosition) = (effect._sid, context.Point);
        (record.Sender, record.Cause, record._harmType) = (message.Sender, message.Cause, message.harmType);
        (record._armorBreakValue, record._armorBreakPercent) = (message._armorBreakValue, message._armorBreakPercent);
        record._additionalDamagePercent_Phy = effect._additionalDamagePercent_Phy;
        record._additionalDamagePercent_Mag = effect._additionalDamagePercent_Mag;
        record._targetCount = effect._targetCount;
        if (context.Caster.Unit is not { } sender)
            return;
        record._atkBaseS = sender.Atk;
        record._atkExtS = sender.AtkExt;
    }

    private static void Scale(BattleFightInfo_Attribute record, int layers, float longerByPercent)
    {
        record._percent *= layers;
        record._percent2 *= layers;
        record._offset *= layers;
        record._offset2 *= layers;
        record._condition *= layers;
        record._time += longerByPercent / 100f * record._time;
    }

    private static void AddValues(BattleFightInfo_Attribute record, SattributeData entry)
    {
        record._percent += record._percent * entry._addPercentValue.v / 100f;
        record._percent2 += record._percent2 * entry._addPercent2Value.v / 100f;
        record._offset += (int)(record._offset * entry._addOffsetValue.v) / 100;
        record._offset2 += (int)(record._offset2 * entry._addOffset2Value.v) / 100;
        record._time += entry._addTimeValue.v;
    }

    private bool CanAddValue(CUnit target, SattributeData entry) => (AddValueConditionType)entry._addValueCondType switch
    {
        AddValueConditionType.NeedIdentifiers => HasMarker(target, entry._addValueCondValue1)
            || HasMarker(target, entry._addValueCondValue2)
            || HasMarker(target, entry._addValueCondValue3),
        AddValueConditionType.AroundArmyRace =>
            CountFriends(target, race: entry._addValueCondValue1, radius: entry._addValueCondValue3) >= entry._addValueCondValue2,
        _ => false,
    };

    /// <summary>
    /// Whether the soldier has the marker with this id. False for 0, which fills the unused marker fields of an attribute entry.
    /// </summary>
    private static bool HasMarker(CUnit target, int marker) => marker != 0 && target.IsHaveAttributeType(marker);

    private int CountFriends(CUnit target, int race, float radius)
    {
        neighbours.Clear();
        return battlefield.CollectRoundRaceCount(target, radius, neighbours, target.m_camp, race);
    }
}
