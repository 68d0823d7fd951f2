namespace GameHost;

/// <summary>
/// Defender that casts a passive whenever a troop of the race and side named by the passive is wiped out. Its effects trigger follow-up
/// effect units.
/// </summary>
public sealed class CBehemoth : CArmyDefensive
{
    private Passive troopDead = Passive.None;

    protected internal override CombatBehaviourProfile Profile => HugeDefender;

    public override void TroopAllDead(int nCamp, int nRace, uint nTid)
    {
        foreach (var result in troopDead)
        {
            // _targetCamp is relative to the unit: 1 is its own side, 2 the opposing side.
            var camp = result._targetCamp == m_camp ? CampIds.Self : CampIds.Enemy;
            if (nCamp == camp && nRace == result._targetRace)
                CastPassive(result);
        }
    }

    public override void UpdateAttributeCallback(CUnit nUnit, int nSkillid) =>
        CastFollowUpsOn(nSkillid, UidExtType.UidExtType_AttributeCallbak, nUnit);

    protected override void OnSetUp() => troopDead = FindPassive(PassiveResultsType.Result_Troop_Dead);
}
