namespace GameHost;

/// <summary>Answers the fall of every troop of the side and race that his passive names. His effects report back to him.</summary>
public sealed class CBehemoth : CArmyDefensive
{
    private Passive troopDead = Passive.None;

    protected internal override CombatProfile Profile => Hulk;

    public override void TroopAllDead(int nCamp, int nRace, uint nTid)
    {
        foreach (var result in troopDead)
        {
            // The result counts the sides from where he stands.
            var camp = result._targetCamp == m_camp ? CampIds.Self : CampIds.Enemy;
            if (nCamp == camp && nRace == result._targetRace)
                CastPassive(result);
        }
    }

    public override void UpdateAttributeCallback(CUnit nUnit, int nSkillid) =>
        FollowUpOn(nSkillid, UidExtType.UidExtType_AttributeCallbak, nUnit);

    protected override void OnSetUp() => troopDead = FindPassive(PassiveResultsType.Result_Troop_Dead);
}
