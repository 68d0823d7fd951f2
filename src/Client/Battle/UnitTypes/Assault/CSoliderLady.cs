namespace GameHost;

/// <summary>Each kill may set off a passive of hers, and a skill that kills a leader has follow-ups for it.</summary>
public sealed class CSoliderLady : CArmyAggressivity
{
    private static readonly UnitForm Own = Assault with
    {
        ShowsCourse = false,
        Regenerates = true,
        EvenIntervals = true,
        FreeWithoutClip = true,
        Addition = Addition.AllEntries,
        Refusals = RefusalTexts.NamingTheSkill,
    };

    private Passive triumph = Passive.None;

    protected internal override UnitForm Form => Own;

    /// <summary>Her passives work, but are never shown.</summary>
    public override bool Update_Unit_Skill_Passiveness_Status(PassiveResults result) => false;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        base.UpdateStructDown(victim, sid);
        foreach (var result in triumph)
        {
            if (BufferManager.Admits(result._conditionLeader, victim.m_leader))
                CastPassive(result);
        }
        if (victim.m_leader > 0)
            FollowUpOnLeader(victim, sid);
    }

    protected override void OnSetUp() => triumph = FindPassive(
        PassiveResultsType.Result_Add_Attribute_By_Unit_Dead, PassiveMatch.Every, static (_, result) => result._rid != 0);

    private void FollowUpOnLeader(CUnit leader, int sid)
    {
        foreach (var (followUp, _) in new FollowUps(Book.GetSkillsMapContainsKey(sid)))
        {
            if (followUp._uidExtType == (int)UidExtType.UidExtType_LeaderDead)
                DeliverAfter(0f, new AimedEntry(followUp, leader));
        }
    }
}
