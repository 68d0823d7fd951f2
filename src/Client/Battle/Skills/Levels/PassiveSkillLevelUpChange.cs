namespace GameHost;

/// <summary>
/// A change that a level-up makes to a passive skill, parsed from an entry of the skill's level-up text. The tags select a result and
/// something within the effect unit that the result delivers: a follow-up effect unit, the effect unit of a summoned object, an attribute
/// entry or a periodic effect.
/// </summary>
internal sealed class PassiveSkillLevelUpChange
{
    private readonly int rid;
    private readonly int uidExt;
    private readonly int euide;
    private readonly int suid;
    private readonly int attributesid;
    private readonly int sequelaeid;
    private readonly string field;
    private readonly float amount;

    private PassiveSkillLevelUpChange(SkillLevelUpChangeReader reader)
    {
        rid = reader.ReadId("rid:");
        uidExt = reader.ReadId("uidExt:");
        euide = reader.ReadId("euide:");
        suid = reader.ReadId("summonedObjects:suide:");
        attributesid = reader.ReadId("toAttributes:attributesid:");
        sequelaeid = reader.ReadId("sequelaes:sequelaeid:");
        (field, var text) = reader.ReadField() ?? ("", "0");
        // The values of a result are raised by integers only.
        amount = field is "value" or "value_c" or "value_h" ? FieldValueParser.Int(text) : FieldValueParser.Float(text);
    }

    public static PassiveSkillLevelUpChange Read(SkillLevelUpChangeReader reader) => new(reader);

    public void Apply(BattleSequenceSkillInfo_Pas skill, float coefficient, SkillUpgradeKind kind)
    {
        foreach (var result in skill._passiveResultsList ?? [])
            if (result._rid == rid)
                Apply(result, new SkillLevelUpModifier(amount * coefficient, skill._symbolType >= 1, kind));
    }

    /// <summary>
    /// Returns the number in the passive skill that this level-up changes, as text for the skill's description. Null if the skill has no
    /// such number.
    /// </summary>
    public string? GetNumberForDescription(BattleSequenceSkillInfo_Pas skill) =>
        skill._passiveResultsList?.Find(result => result._rid == rid) is { } first
            ? SkillLevelUpModifier.ListChangedNumbers(modifier => Apply(first, modifier)).LastOrDefault()
            : null;

    private void Apply(PassiveResults result, SkillLevelUpModifier modifier)
    {
        switch (field)
        {
            case "value":
                result._value = modifier.Add(result._value.v);
                break;
            case "value_c":
                result._value_c = modifier.Add(result._value_c.v);
                break;
            case "value_h":
                result._value_h = modifier.Add(result._value_h.v);
                break;
            case "percent" when result._uidExtData is null:
                result._percent = RaisePercent(result._percent, modifier);
                break;
            case var _ when result._uidExtData is { } effectUnit:
                Apply(effectUnit, modifier);
                break;
        }
    }

    /// <summary>
    /// Returns the percentage of a passive result after this level-up. Normally the amount is added. If breaks or stars multiply it, the
    /// factor is applied only once, whatever their number, and the result is truncated.
    /// </summary>
    private float RaisePercent(float percent, SkillLevelUpModifier modifier) =>
        modifier.Multiplies && modifier.Kind != SkillUpgradeKind.Level
            ? (int)(modifier with { Value = amount }).Raise(percent)
            : modifier.Add(percent);

    private void Apply(BattleSkillInfo effectUnit, SkillLevelUpModifier modifier)
    {
        switch (field)
        {
            case "atk" when attributesid == 0 && sequelaeid == 0 && effectUnit._uid == uidExt:
                modifier.RaiseAttack(effectUnit);
                break;
            case "percent" when uidExt >= 1 && (suid >= 1 || effectUnit._uid == uidExt):
                foreach (var target in suid >= 1 ? effectUnit.DeliveredBySummons(suid) : [effectUnit])
                    modifier.RaisePercent(target, attributesid, sequelaeid);
                break;
            case "offset" or "offset2" when uidExt >= 1:
                foreach (var target in SelectEffectUnits(effectUnit))
                    modifier.RaiseOffset(target, attributesid, sequelaeid, isSecond: field == "offset2");
                break;
        }
    }

    private IEnumerable<BattleSkillInfo> SelectEffectUnits(BattleSkillInfo effectUnit) => (suid, euide) switch
    {
        ( >= 1, 0) => effectUnit.DeliveredBySummons(suid),
        ( < 1, 0) => [effectUnit],
        ( < 1, >= 1) => effectUnit._uidExtData?.Where(u => u._uid == euide) ?? [],
        _ => [],
    };
}
