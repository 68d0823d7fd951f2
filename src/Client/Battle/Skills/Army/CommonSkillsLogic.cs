using Engine;

namespace GameHost;

/// <summary>The skills of whole armies: it hands them to the soldiers, and casts those that belong to the camps themselves.</summary>
public sealed partial class CommonSkillsLogic : Component
{
    /// <summary>What the camps have handed out. When troops move, fall or join, others may be the ones to get it.</summary>
    private readonly List<(UnitRef Learner, MobilizationData Entry)> mobilizationSkill1Record = [];

    private ArmySkills[] armies = [];
    private BattlefieldLogic battlefieldLogic = null!;
    private Dictionary<uint, CTroop> troopObjDic = [];

    public void InitCommonSkillsLogic(BattleManager nBattleManager, Dictionary<uint, CTroop> nTroopDic)
    {
        ClearData();
        (battlefieldLogic, troopObjDic) = (nBattleManager.GetBattlefieldLodgic()!, nTroopDic);
        var (own, other) = (new ArmySkills(CampIds.Self), new ArmySkills(CampIds.Enemy));
        var input = BattleResourcesManager.Instance;
        if (input.BattleType == BattleTypes.MagicTower)
            ArmySkillLoader.InitMagicBattleMobilizationSkill(own, other);
        ArmySkillLoader.BossAdditionSkill(input.InitialSkillID, other);
        if (nBattleManager.m_modeOfOperation == (int)SceneName.Battle)
            ArmySkillLoader.OnMobilizationData(own, other);
        armies = [own, other];
        BeginWave();
    }

    /// <summary>What an army brings, it brings into every wave.</summary>
    public void BeginWave()
    {
        EndCasts();
        foreach (var army in armies)
            army.CampSkills.ForEach(army.Uncast.Enqueue);
        holdsTroops = Array.Exists(armies, army => army.Uncast.Count > 0);
        OnUpdateUnitSkill_By_Mobilization(nSupportTroop: false);
    }

    public void ClearData()
    {
        EndCasts();
        mobilizationSkill1Record.Clear();
        armies = [];
    }

    /// <summary>Hands all skills out anew, after the troops were placed differently.</summary>
    public void OnUpdateUnitSkill_By_Mobilization(bool nSupportTroop)
    {
        OnUpdateMobilizationRecord();
        Grant(nSupportTroop, (code, camp) => ArmySkillTargeting.Learners(code, camp, troopObjDic));
    }

    /// <summary>Hands a troop that joins the skills of both armies.</summary>
    public void OnUpdateUnitSkill_By_Mobilization(CTroop nTroop, bool nSupportTroop) =>
        Grant(nSupportTroop, (code, _) => ArmySkillTargeting.LateLearners(code, nTroop));

    protected override void OnDestroyed() => ClearData();

    private void EndCasts()
    {
        Effects.StopAll();
        StopAllRoutines();
        foreach (var army in armies)
            army.Uncast.Clear();
        (holdsTroops, godPunishingHandsEnd, stepsToNextPass) = (false, false, 0);
    }

    private void Grant(bool duringFight, Func<int, int, IEnumerable<CUnit>> learners)
    {
        foreach (var army in armies)
            foreach (var entry in army.Grants.Where(entry => !duringFight || entry._assignmented_by_fighting >= 1))
                foreach (var unit in learners(entry._skills_auto_location, army.Camp))
                {
                    entry.GrantTo(unit);
                    mobilizationSkill1Record.Add((unit, entry));
                }
    }

    private void OnUpdateMobilizationRecord()
    {
        foreach (var (learner, entry) in mobilizationSkill1Record)
            if (learner.Unit is { } unit)
                entry.RevokeFrom(unit);
        mobilizationSkill1Record.Clear();
    }
}
