namespace GameHost;

/// <summary>
/// Effects that a caster's plain hits carry beside their own. Every so many different soldiers whom she harms are a layer of a passive;
/// the cast of the skill that it names turns the layers into effects, which stay until its next cast.
/// </summary>
internal sealed class AccumulatedHitEffects : UnitAbility
{
    private readonly HashSet<uint> harmed = [];
    private readonly List<PassiveResults> layers = [];
    private Passive passive = Passive.None;
    private int strengthenedSid;

    public List<SattributeData> Effects { get; } = [];

    /// <summary>For the kind's <see cref="CUnit.UpdateHarmCallback"/>.</summary>
    public void Count(CUnit? victim)
    {
        if (victim is null)
            return;
        foreach (var result in passive)
        {
            if (harmed.Add(victim.uID) && result._value > 0 && harmed.Count % result._value == 0)
                layers.Add(result);
        }
    }

    /// <summary>A skill is being cast: it may spend the layers, and another skill may have prepared effects for it.</summary>
    public void ConsumeFor(int sid)
    {
        if (sid == strengthenedSid)
            SpendLayers();
        if (Unit.Attributes.GetIsUidExtTypeBeforesAttributeBySid(sid) is > 0 and var preparing)
            AddPrepared(Unit.Book.GetSkillsMapContainsKey(preparing) ?? Unit.Book.GetCommonSkill_Addition());
    }

    /// <summary>Her skill grows only in the wave that she came with.</summary>
    protected internal override void OnReset()
    {
        strengthenedSid = 0;
        harmed.Clear();
        layers.Clear();
        Effects.Clear();
    }

    protected internal override void OnSetUp()
    {
        passive = Unit.FindPassive(PassiveResultsType.Result_SkllDamageCallback, PassiveMatchMode.Last);
        strengthenedSid = passive.First?._conditionSid ?? 0;
    }

    private void SpendLayers()
    {
        Effects.Clear();
        foreach (var layer in layers)
            Effects.AddRange((layer._uidExtData?._sattributeData).AsSpanOrEmpty());
        harmed.Clear();
        layers.Clear();
    }

    private void AddPrepared(BattleSequenceSkillInfo? skill)
    {
        foreach (var (followUp, _) in new SkillFollowUps(skill))
        {
            if (followUp._uidExtType == (int)UidExtType.UidExtType_Before)
                Effects.AddRange(followUp._sattributeData.AsSpanOrEmpty());
        }
    }
}
