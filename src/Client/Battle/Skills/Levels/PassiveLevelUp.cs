namespace GameHost;

/// <summary>
/// An entry by which a passive skill rises. Its marks name a result and, below the effect unit that the result delivers, a
/// follow-up unit, what a summoned object delivers, an attribute effect, a sequela.
/// </summary>
internal sealed class PassiveLevelUp
{
    private readonly int rid;
    private readonly int uidExt;
    private readonly int euide;
    private readonly int suid;
    private readonly int attributesid;
    private readonly int sequelaeid;
    private readonly string field;
    private readonly float amount;

    private PassiveLevelUp(LevelUpEntry entry)
    {
        rid = entry.TakeId("rid:");
        uidExt = entry.TakeId("uidExt:");
        euide = entry.TakeId("euide:");
        suid = entry.TakeId("summonedObjects:suide:");
        attributesid = entry.TakeId("toAttributes:attributesid:");
        sequelaeid = entry.TakeId("sequelaes:sequelaeid:");
        (field, var text) = entry.TakeField() ?? ("", "0");
        // The values of a result rise by whole numbers only.
        amount = field is "value" or "value_c" or "value_h" ? RecordTextParser.Int(text) : RecordTextParser.Float(text);
    }

    public static PassiveLevelUp Read(LevelUpEntry entry) => new(entry);

    public void Apply(BattleSequenceSkillInfo_Pas skill, float coefficient, LevelUpKind kind)
    {
        foreach (var result in skill._passiveResultsList ?? [])
            if (result._rid == rid)
                Apply(result, new LevelUpAmount(amount * coefficient, skill._symbolType >= 1, kind));
    }

    /// <summary>
    /// The number that the entry names in the first result of its id, as a description gives it; null when there is none.
    /// </summary>
    public string? Describe(BattleSequenceSkillInfo_Pas skill) => skill._passiveResultsList?.Find(result => result._rid == rid) is { } first
        ? LevelUpAmount.ListChangedNumbers(telling => Apply(first, telling)).LastOrDefault()
        : null;

    private void Apply(PassiveResults result, LevelUpAmount rise)
    {
        switch (field)
        {
            case "value":
                result._value = rise.Add(result._value.v);
                break;
            case "value_c":
                result._value_c = rise.Add(result._value_c.v);
                break;
            case "value_h":
                result._value_h = rise.Add(result._value_h.v);
                break;
            case "percent" when result._uidExtData is null:
                result._percent = RaisePercent(result._percent, rise);
                break;
            case var _ when result._uidExtData is { } unit:
                Apply(unit, rise);
                break;
        }
    }

    /// <summary>A factor counts the same at every break and star, and leaves a whole number.</summary>
    private float RaisePercent(float percent, LevelUpAmount rise) => rise.Multiplies && rise.Kind != LevelUpKind.Level
        ? (int)(rise with { Value = amount }).Raise(percent)
        : rise.Add(percent);

    private void Apply(BattleSkillInfo unit, LevelUpAmount rise)
    {
        switch (field)
        {
            case "atk" when attributesid == 0 && sequelaeid == 0 && unit._uid == uidExt:
                rise.RaiseAttack(unit);
                break;
            case "percent" when uidExt >= 1 && (suid >= 1 || unit._uid == uidExt):
                foreach (var target in suid >= 1 ? unit.DeliveredBySummons(suid) : [unit])
                    rise.RaisePercent(target, attributesid, sequelaeid);
                break;
            case "offset" or "offset2" when uidExt >= 1:
                foreach (var target in Targets(unit))
                    rise.RaiseOffset(target, attributesid, sequelaeid, isSecond: field == "offset2");
                break;
        }
    }

    private IEnumerable<BattleSkillInfo> Targets(BattleSkillInfo unit) => (suid, euide) switch
    {
        ( >= 1, 0) => unit.DeliveredBySummons(suid),
        ( < 1, 0) => [unit],
        ( < 1, >= 1) => unit._uidExtData?.Where(u => u._uid == euide) ?? [],
        _ => [],
    };
}
