namespace GameHost;

/// <summary>Assault unit whose kills can trigger a passive. Skills that kill a leader apply additional follow-up effect units.</summary>
public sealed class CSoliderLady : CArmyAggressivity
{
    private static readonly CombatBehaviourProfile Own = SelfHealing with { AdditionEffectSelection = AdditionEffectSelectionMode.All };

    private Passive triumph = Passive.None;

    /// <summary>Changes no passive result, and hides the visual effects of all passive skills.</summary>
    public CSoliderLady() => UpdateResult = static _ => false;

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        base.UpdateStructDown(victim, sid);
        foreach (var result in triumph)
        {
            if (BufferManager.Admits(result._conditionLeader, victim.m_leader))
                CastPassive(result);
        }
        if (victim.m_leader > 0)
            KillTriggeredEffects.CastFollowUpsOnVictim(this, victim, sid, UidExtType.UidExtType_LeaderDead);
    }

    protected override void OnSetUp() => triumph = FindPassive(
        PassiveResultsType.Result_Add_Attribute_By_Unit_Dead, PassiveResultSelectionMode.Every, static (_, result) => result._rid != 0);
}
