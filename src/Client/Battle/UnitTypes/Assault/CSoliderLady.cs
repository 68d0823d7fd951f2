namespace GameHost;

/// <summary>Each kill may set off a passive of hers, and a skill that kills a leader has follow-ups for it.</summary>
public sealed class CSoliderLady : CArmyAggressivity
{
    private static readonly CombatProfile Own = SelfHealing with { AdditionMode = AdditionMode.AllEntries };

    private Passive triumph = Passive.None;

    /// <summary>Her passives work, but are never shown.</summary>
    public CSoliderLady() => IsResultEnabled = static _ => false;

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        base.UpdateStructDown(victim, sid);
        foreach (var result in triumph)
        {
            if (BufferManager.Admits(result._conditionLeader, victim.m_leader))
                CastPassive(result);
        }
        if (victim.m_leader > 0)
            KillRewards.FollowUpOnVictim(this, victim, sid, UidExtType.UidExtType_LeaderDead);
    }

    protected override void OnSetUp() => triumph = FindPassive(
        PassiveResultsType.Result_Add_Attribute_By_Unit_Dead, PassiveMatchMode.Every, static (_, result) => result._rid != 0);
}
