namespace GameHost;

/// <summary>
/// Finds the unit's effects. Keys, markers and buff types match lasting effects only; ids and categories also match one-time effects.
/// </summary>
public sealed partial class BufferManager
{
    public BattleFightInfo_Attribute? GetAttribute(in StatusEffectKey nKey) => attributeList.FindLasting(nKey, 0);

    public BattleFightInfo_Attribute? GetAttribute(int identifiers) => attributeList.FindLasting(default, identifiers);

    public BattleFightInfo_Attribute? GetAttribute(SAttribute nSAttribute) =>
        attributeList.Find(nSAttribute, static (effect, id) => effect._attributeid == id);

    public int GetAttributeNum(SAttribute nSAttribute) =>
        attributeList.Count(nSAttribute, static (effect, id) => effect._attributeid == id);

    /// <summary>Number of lasting attribute effects with this marker or key.</summary>
    public int GetAttribute_Additive_Num(int identifiers, in StatusEffectKey nKey = default) =>
        attributeList.CountLasting(nKey, identifiers);

    /// <summary>Whether the unit has a lasting attribute effect with this marker or key.</summary>
    public bool GetAttribute_Status(int identifiers, in StatusEffectKey nKey = default) =>
        attributeList.FindLasting(nKey, identifiers) is not null;

    public bool GetAttribute_Status(SAttribute nAttributeid, SBuffSbuffCategory nSbuffCategory) =>
        attributeList.Find((nAttributeid, nSbuffCategory), static (effect, both) => (effect._attributeid, effect._sbuffCategory) == both)
            is not null;

    /// <summary>Whether the unit has an attribute effect of this category: a beneficial or a harmful one.</summary>
    public bool GetTargetSbuffCategory_Status(SBuffSbuffCategory nSbuffCategory) =>
        attributeList.Find(nSbuffCategory, static (effect, category) => effect._sbuffCategory == category) is not null;

    public int GetSequelae_Additive_Num(int identifiers, in StatusEffectKey nKey = default) => sequelaeList.CountLasting(nKey, identifiers);

    public bool GetSequelae_Status(int identifiers, in StatusEffectKey nKey) => sequelaeList.FindLasting(nKey, identifiers) is not null;

    public bool GetSequelae_Status(Sequelae nSequelaeid) =>
        sequelaeList.Find(nSequelaeid, static (effect, id) => effect._sequelaeid == id) is not null;

    public bool GetSequelae_Status(Sequelae nSequelaeid, SBuffSbuffCategory nSbuffCategory) =>
        sequelaeList.Find((nSequelaeid, nSbuffCategory), static (effect, both) => (effect._sequelaeid, effect._sbuffCategory) == both)
            is not null;

    /// <summary>
    /// Returns the effect that takes over when an exclusive effect has ended: the unit's most recent lasting
    /// effect of the same type and, if the type concerns a skill, for the same skill. Null if there is none.
    /// </summary>
    internal BattleFightInfo_Attribute? FindSuccessor(BattleFightInfo_Attribute ended)
    {
        BattleFightInfo_Attribute? successor = null;
        foreach (var effect in attributeList)
        {
            if (effect.IsLasting && effect._attributeid == ended._attributeid
                && effect.Definition._conditionSid == ended.Definition._conditionSid)
                successor = effect;
        }
        return successor;
    }

    /// <summary>Returns all states, such as stunned, that the unit's lasting effects currently cause.</summary>
    internal SoldierStateFlags StatesFromEffects()
    {
        var flags = SoldierStateFlags.None;
        foreach (var effect in attributeList)
            flags |= effect.IsLasting ? AttributeEffectRuleRegistry.StatesOf(effect._attributeid) : SoldierStateFlags.None;
        return flags;
    }

    public bool GetBuffType(SBuffType nSBuffType) => GetBuffTypeCount(nSBuffType) > 0;

    public int GetBuffTypeCount(SBuffType nSBuffType) =>
        sequelaeList.Count(nSBuffType, static (effect, type) => effect._sbuffType == type)
        + attributeList.Count(nSBuffType, static (effect, type) => effect.IsLasting && effect._sbuffType == type);
}
