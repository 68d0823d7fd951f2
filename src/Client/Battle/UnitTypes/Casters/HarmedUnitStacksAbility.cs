namespace GameHost;

/// <summary>
/// Adds effects to a caster's direct hits. Every n-th different unit that the caster harms adds a stack of a passive. Casting the skill
/// named by the passive converts the stacks into effects, which last until the next cast of that skill.
/// </summary>
internal sealed class HarmedUnitStacksAbility : UnitAbility
{
    private readonly HashSet<uint> harmed = [];
    private readonly List<PassiveResults> stacks = [];
    private Passive passive = Passive.None;
    private int strengthenedSid;

    public List<SattributeData> Effects { get; } = [];

    /// <summary>Counts a harmed unit. Call from <see cref="CUnit.UpdateHarmCallback"/>.</summary>
    public void CountHarmedUnit(CUnit? victim)
    {
        if (victim is null)
            return;
        foreach (var result in passive)
        {
            if (harmed.Add(victim.uID) && result._value > 0 && harmed.Count % result._value == 0)
                stacks.Add(result);
        }
    }

    /// <summary>
    /// Updates <see cref="Effects"/> when the unit casts a skill. If the passive names this skill, the collected stacks are
    /// converted into effects, which replace the previous ones. Effects that another skill has prepared for the next cast are
    /// added. Call it for every cast.
    /// </summary>
    /// <param name="sid">Id of the skill that is being cast.</param>
    public void UpdateEffectsForCast(int sid)
    {
        if (sid == strengthenedSid)
            ConvertStacks();
        if (Unit.Attributes.GetIsUidExtTypeBeforesAttributeBySid(sid) is > 0 and var preparing)
            AddPrepared(Unit.Book.GetSkillsMapContainsKey(preparing) ?? Unit.Book.GetCommonSkill_Addition());
    }

    /// <summary>The skill is strengthened only in the unit's first wave: its id is set again only at the start of a life.</summary>
    protected internal override void OnReset()
    {
        strengthenedSid = 0;
        harmed.Clear();
        stacks.Clear();
        Effects.Clear();
    }

    protected internal override void OnSetUp()
    {
        passive = Unit.FindPassive(PassiveResultsType.Result_SkllDamageCallback, PassiveResultSelectionMode.Last);
        strengthenedSid = passive.First?._conditionSid ?? 0;
    }

    private void ConvertStacks()
    {
        Effects.Clear();
        foreach (var stack in stacks)
            Effects.AddRange((stack._uidExtData?._sattributeData).AsSpanOrEmpty());
        harmed.Clear();
        stacks.Clear();
    }

    private void AddPrepared(BattleSequenceSkillInfo? skill)
    {
        foreach (var (followUp, _) in new FollowUpEffectEnumerator(skill))
        {
            if (followUp._uidExtType == (int)UidExtType.UidExtType_Before)
                Effects.AddRange(followUp._sattributeData.AsSpanOrEmpty());
        }
    }
}
