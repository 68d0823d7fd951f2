#pragma warning disable CS0649, CS0169, CS9113, CS0414
namespace GameHost;

/// <summary>Turns the entries of an effect unit into the records that a message brings to the receiver's buffs.</summary>
internal sealed class EffectAnalysis(
    RecordPool<BattleFightInfo_Attribute> attributePool, RecordPool<BattleFightInfo_Sequelae> periodicPool, BattlefieldLogic battlefield)
{
    /// <summary>The roll for the windows of a list is below this.</summary>
    private const int Windows = 99;

    // The effects that do nothing to the receiver but have him call the sender back.
    public static readonly SattributeData SenderStatus = new() { _attributesid = (int)SAttribute.UpdateSenderStatus, _additive_s = 1 };
    public static readonly SattributeData SenderUseUid = new() { _attributesid = (int)SAttribute.UpdateSenderUseUid, _additive_s = 1 };

    private readonly Dictionary<uint, CUnit> neighbours = [];
    private long mAttributeCountFlag;

    public void AnalysisAttributeData(in Delivery delivery, CUnit receiver, List<SattributeData>? entries, BattleHarmInfo message) => throw new NotImplementedException();

    public void AnalysissequelaeData(in Delivery delivery, List<SequelaeData>? entries, BattleHarmInfo message)
    {
        foreach (var entry in entries.OrNone())
        {
            var record = periodicPool.Take();
            record.Fill(entry);
            Stamp(record, delivery, message, entry._sequelaeid);
            message.sequelaeList.Add(record);
        }
    }

    /// <summary>Adds an effect with the values of its entry, and without asking its conditions.</summary>
    public BattleFightInfo_Attribute Attach(SattributeData entry, in Delivery delivery, BattleHarmInfo message)
    {
        var record = attributePool.Take();
        record.Fill(entry);
        record._atkSkill = delivery.Effect.AtkBase + delivery.Effect.AtkExtLv;
        record._senderPosition = delivery.Caster.Unit?.Owner.Position ?? default;
        Stamp(record, delivery, message, entry._attributesid);
        message.attributeList.Add(record);
        return record;
    }

    /// <summary>What an effect must remember of its hit, which it outlasts.</summary>
    private void Stamp(EffectRecord record, in Delivery delivery, BattleHarmInfo message, int id) => throw new NotImplementedException();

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
        AddValueConditionType.NeedIdentifiers => Carries(target, entry._addValueCondValue1)
            || Carries(target, entry._addValueCondValue2)
            || Carries(target, entry._addValueCondValue3),
        AddValueConditionType.AroundArmyRace =>
            CountFriends(target, race: entry._addValueCondValue1, radius: entry._addValueCondValue3) >= entry._addValueCondValue2,
        _ => false,
    };

    /// <summary>An entry names up to three marks; the places that it leaves empty are carried by nobody.</summary>
    private static bool Carries(CUnit target, int mark) => mark != 0 && target.IsHaveAttributeType(mark);

    private int CountFriends(CUnit target, int race, float radius) => throw new NotImplementedException();
}
