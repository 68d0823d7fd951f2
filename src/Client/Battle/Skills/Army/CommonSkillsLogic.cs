using Engine;

namespace GameHost;

/// <summary>Handles the skills of whole armies: grants them to soldiers, and casts those that belong to the camps themselves.</summary>
public sealed partial class CommonSkillsLogic : Component
{
    /// <summary>
    /// Skills that armies have granted so far, each with the soldier that received it. When troops move, all of them are revoked and
    /// granted again, since their location codes may now select other soldiers.
    /// </summary>
    private readonly List<(UnitRef Soldier, MobilizationData Skill)> grantedSkills = [];

    private CampArmySkills[] armies = [];
    private BattlefieldLogic battlefieldLogic = null!;
    private Dictionary<uint, CTroop> troopObjDic = [];

    public void InitCommonSkillsLogic(BattleManager nBattleManager, Dictionary<uint, CTroop> nTroopDic)
    {
        ClearData();
        (battlefieldLogic, troopObjDic) = (nBattleManager.GetBattlefieldLodgic()!, nTroopDic);
        var (own, other) = (new CampArmySkills(CampIds.Self), new CampArmySkills(CampIds.Enemy));
        var input = BattleResourcesManager.Instance;
        if (input.BattleType == BattleTypeIds.MagicTower)
            ArmySkillLoader.InitMagicBattleMobilizationSkill(own, other);
        ArmySkillLoader.BossAdditionSkill(input.InitialSkillID, other);
        if (nBattleManager.m_modeOfOperation == (int)SceneName.Battle)
            ArmySkillLoader.OnMobilizationData(own, other);
        armies = [own, other];
        BeginWave();
    }

    /// <summary>
    /// Prepares the next wave: all army skills can be cast again, and the troops wait
    /// for these casts. The skills granted to soldiers are revoked and granted again.
    /// </summary>
    public void BeginWave()
    {
        EndCasts();
        foreach (var army in armies)
            army.CampSkills.ForEach(army.PendingSkills.Enqueue);
        holdsTroops = Array.Exists(armies, army => army.PendingSkills.Count > 0);
        OnUpdateUnitSkill_By_Mobilization(nSupportTroop: false);
    }

    public void ClearData()
    {
        EndCasts();
        grantedSkills.Clear();
        armies = [];
    }

    /// <summary>
    /// Revokes the skills that armies have granted to soldiers, and grants them again, after troops have been placed differently. With
    /// <paramref name="nSupportTroop"/>, grants only those again that also apply to troops joining a fight.
    /// </summary>
    public void OnUpdateUnitSkill_By_Mobilization(bool nSupportTroop)
    {
        OnUpdateMobilizationRecord();
        Grant(nSupportTroop, (code, camp) => ArmySkillTargetResolver.SelectGrantReceivers(code, camp, troopObjDic));
    }

    /// <summary>Grants skills of both armies to the soldiers of a troop that joins the battle.</summary>
    public void OnUpdateUnitSkill_By_Mobilization(CTroop nTroop, bool nSupportTroop) =>
        Grant(nSupportTroop, (code, _) => ArmySkillTargetResolver.SelectLateGrantReceivers(code, nTroop));

    protected override void OnDestroyed() => ClearData();

    private void EndCasts()
    {
        Effects.StopAll();
        StopAllRoutines();
        foreach (var army in armies)
        {
            army.PendingSkills.Clear();
            army.CurrentSkill = 0;
        }
        holdsTroops = false;
        haveAllCast = false;
        stepsToNextPass = 0;
    }

    private void Grant(bool duringFight, Func<int, int, IEnumerable<CUnit>> selectReceivers)
    {
        foreach (var army in armies)
            foreach (var entry in army.Grants.Where(entry => !duringFight || entry._assignmented_by_fighting >= 1))
                foreach (var unit in selectReceivers(entry._skills_auto_location, army.Camp))
                {
                    entry.GrantTo(unit);
                    grantedSkills.Add((unit, entry));
                }
    }

    private void OnUpdateMobilizationRecord()
    {
        foreach (var (soldier, entry) in grantedSkills)
            if (soldier.Unit is { } unit)
                entry.RevokeFrom(unit);
        grantedSkills.Clear();
    }
}
