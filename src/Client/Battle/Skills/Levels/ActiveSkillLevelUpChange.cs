namespace GameHost;

/// <summary>
/// A change that a level-up makes to an active skill, parsed from an entry of the skill's level-up text: the field, the amount per level,
/// and the tags that locate the field. The tag "uid:" selects the effect unit. Others select something within it: a follow-up effect unit,
/// the effect unit of a summoned object, an attribute entry or a periodic effect.
/// </summary>
internal sealed class ActiveSkillLevelUpChange
{
    private readonly bool multiplies;
    private readonly int uid;
    private readonly int baseCorpsid;
    private readonly int suid;
    private readonly int uideid;
    private readonly int attributesid;
    private readonly int sequelaeid;
    private readonly int critInfoid;
    private readonly string field;
    private readonly float amount;

    private ActiveSkillLevelUpChange(ref SkillLevelUpChangeReader reader, bool multiplies, int uid)
    {
        (this.multiplies, this.uid) = (multiplies, uid);
        baseCorpsid = reader.ReadId("summonedObjects:baseCorpsID:");
        suid = reader.ReadId("summonedObjects:suide:");
        uideid = reader.ReadId("uidExt:uide:");
        attributesid = reader.ReadId("toAttributes:attributesid:");
        sequelaeid = reader.ReadId("sequelaes:sequelaeid:");
        critInfoid = reader.ReadId("critInfo:");
        (field, var text) = reader.ReadField() ?? ("", "0");
        amount = FieldValueParser.Float(text);
    }

    /// <summary>
    /// Whether a level-up of an offset changes the effect units that <see cref="SelectEffectUnits"/> returns. Otherwise it changes the
    /// periodic effects of the skill's own effect unit.
    /// </summary>
    private bool AppliesOffsetToSelection => suid == 0 ? attributesid >= 1 : uideid == 0;

    /// <summary>Parses a level-up entry of an active skill. Returns null if the entry does not say which effect unit it changes.</summary>
    public static ActiveSkillLevelUpChange? Read(SkillLevelUpChangeReader reader)
    {
        var multiplies = reader.ReadId("additionType:") >= 1;
        var uid = reader.ReadId("uid:");
        return uid < 1 ? null : new ActiveSkillLevelUpChange(ref reader, multiplies, uid);
    }

    public void Apply(BattleSequenceSkillInfo skill, float coefficient, SkillUpgradeKind kind)
    {
        foreach (var effectUnit in skill._battleSkillInfoVec ?? [])
            if (effectUnit._uid == uid)
                Apply(effectUnit, new SkillLevelUpModifier(amount * coefficient, multiplies, kind));
    }

    /// <summary>
    /// Returns the number in the skill that this level-up changes, as text for the skill's description. Null if the skill has no such
    /// number. If it has several, the field to change determines which one is returned.
    /// </summary>
    public string? GetNumberForDescription(BattleSequenceSkillInfo skill)
    {
        var units = (skill._battleSkillInfoVec ?? []).Where(unit => unit._uid == uid)
            .Select(unit => SkillLevelUpModifier.ListChangedNumbers(modifier => Apply(unit, modifier)));
        return field switch
        {
            "time" or "value" => units.FirstOrDefault()?.FirstOrDefault(),
            "offset" or "offset2" when !AppliesOffsetToSelection => units.FirstOrDefault()?.FirstOrDefault(),
            "atk" or "percent" or "delay" or "offset" or "offset2" => units.FirstOrDefault()?.LastOrDefault(),
            _ => units.LastOrDefault(numbers => numbers.Count > 0)?[0],
        };
    }

    private void Apply(BattleSkillInfo effectUnit, SkillLevelUpModifier modifier)
    {
        switch (field)
        {
            case "atk" when attributesid == 0 && sequelaeid == 0:
                foreach (var target in SelectEffectUnits(effectUnit))
                    modifier.RaiseAttack(target);
                break;
            case "percent":
                foreach (var target in SelectEffectUnits(effectUnit))
                    modifier.RaisePercent(target, attributesid, sequelaeid);
                break;
            case "offset" or "offset2":
                RaiseOffset(effectUnit, modifier);
                break;
            case "time":
                RaiseTime(effectUnit, modifier);
                break;
            case "delay" when attributesid == 0 && sequelaeid == 0:
                effectUnit._sDelay = modifier.Add(effectUnit._sDelay);
                break;
            case "value":
                LowerCritValue(effectUnit, modifier with { Value = -modifier.Value });
                break;
            default:
                foreach (var summoned in effectUnit._summonedObjectData ?? [])
                    if (summoned._baseCorpsID == baseCorpsid)
                        Raise(summoned, modifier);
                break;
        }
    }

    /// <summary>
    /// Returns the effect units that the level-up changes: the given one itself or, depending on the entry's tags, some of its follow-up
    /// effect units or of the effect units that its summoned objects deliver.
    /// </summary>
    private IEnumerable<BattleSkillInfo> SelectEffectUnits(BattleSkillInfo effectUnit) => (suid, uideid) switch
    {
        (0, 0) => [effectUnit],
        (0, _) => effectUnit._uidExtData?.Where(u => u._uid == uideid) ?? [],
        (_, 0) => effectUnit.DeliveredBySummons(suid),
        _ => [],
    };

    private void RaiseOffset(BattleSkillInfo effectUnit, SkillLevelUpModifier modifier)
    {
        if (AppliesOffsetToSelection)
        {
            foreach (var target in SelectEffectUnits(effectUnit))
                modifier.RaiseOffset(target, attributesid, sequelaeid, isSecond: field == "offset2");
            return;
        }
        foreach (var sequela in SkillLevelUpModifier.SequelaeOf(effectUnit, sequelaeid))
            sequela.Offset = modifier.Add(sequela.Offset.v);
    }

    private void RaiseTime(BattleSkillInfo effectUnit, SkillLevelUpModifier modifier)
    {
        if (attributesid < 1)
        {
            foreach (var sequela in SkillLevelUpModifier.SequelaeOf(effectUnit, sequelaeid))
                sequela._time = modifier.Add(sequela._time.v);
            return;
        }
        var units = suid < 1 ? [effectUnit] : effectUnit.DeliveredBySummons(suid);
        foreach (var attribute in units.SelectMany(u => SkillLevelUpModifier.AttributesOf(u, attributesid)))
            attribute._time = modifier.Add(attribute._time);
    }

    /// <summary>
    /// Adds a negative amount to the value of a critical hit. Damage is stored as a negative number, so this makes critical hits stronger.
    /// </summary>
    private void LowerCritValue(BattleSkillInfo effectUnit, SkillLevelUpModifier modifier)
    {
        foreach (var attribute in SkillLevelUpModifier.AttributesOf(effectUnit, attributesid))
            if (attribute._critInfoVec is { } tiers && critInfoid >= 1 && critInfoid <= tiers.Count)
                tiers[critInfoid - 1]._value = modifier.Add(tiers[critInfoid - 1]._value);
    }

    private void Raise(SummonedObject summoned, SkillLevelUpModifier modifier)
    {
        switch (field)
        {
            case "lifeTime":
                summoned._lifeTime = modifier.Add(summoned._lifeTime);
                break;
            case "atkParam":
                summoned._atkParam = modifier.Add(summoned._atkParam);
                break;
            case "defParam":
                summoned._defParam = modifier.Add(summoned._defParam);
                break;
            case "mdefParam":
                summoned._mdefParam = modifier.Add(summoned._mdefParam);
                break;
            case "hpParam":
                summoned._hpParam = modifier.Add(summoned._hpParam);
                break;
            case "skillLock":
                summoned._skillLock = modifier.Add(summoned._skillLock);
                break;
            case "skillLv":
                summoned._skillLv = modifier.Add(summoned._skillLv);
                break;
            case "skillIntensive":
                summoned._skillIntensive = modifier.Add(summoned._skillIntensive);
                break;
        }
    }
}
