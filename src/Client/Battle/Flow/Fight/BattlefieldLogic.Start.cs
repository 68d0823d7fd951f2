using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Preparing and starting a fight.
public sealed partial class BattlefieldLogic
{
    /// <summary>Searches in the soldier grid extend beyond the searched area by the largest soldier radius plus this distance.</summary>
    private const float SearchMargin = 0.5f;

    /// <summary>Troops of the first wave whose soldiers still have to get their AI, one troop per frame.</summary>
    private readonly Queue<CTroop> troopsWithoutAi = [];

    private bool hasSuppressedGc;

    /// <summary>Replaces the buildings on the field.</summary>
    public void OnInitBuildingData(BuildingsData? buildings, BattleManager battleManager) =>
        (m_BuildingManager ??= new BuildingManager(Owner, battleManager)).initBuildings(buildings);

    /// <summary>
    /// Prepares the first wave: commanders, skills, traps and empty statistics. <paramref name="otherGod"/> is ignored: only the player's
    /// hero fights.
    /// </summary>
    public void ReadyFight(
        BattleManager battleManager, Dictionary<string, CAmbush>? ambushes, List<WeaponData>? myArtifacts, List<WeaponData>? otherArtifacts,
        GodData? myGod, GodData? otherGod, LordStruct myLord, LordStruct otherLord)
    {
        SetBattleManager(battleManager);
        SetReady();
        SkipStatus = false;
        LoadBaton();
        Petrifaction = Owner.Child("petrifaction");
        Frozen = Owner.Child("frozen");
        GoldStone = Owner.Child("goldStone");
        m_skillLogic = new BattleSkillsLogic();
        m_skillLogic.initLogic(battleManager);
        m_AmbushManager.initAmbush(AmbushDic = ambushes, battleManager);
        unitMap.Clear();
        m_SupportDic.Clear();
        m_BattlefieldReports.ClearData();
        m_battleGridMgr.RemoveAll();
        HeroBehaviorMgr ??= new HeroBehaviorManager();
        Artifact_Hero(myArtifacts, otherArtifacts, myLord, otherLord);
        Gods_Hero(myGod);
        Game.Current.Objects.DestroyNow(CommonSkillsLogic); // left from before a restart
        CommonSkillsLogic = Owner.Add<CommonSkillsLogic>();
        CommonSkillsLogic.InitCommonSkillsLogic(battleManager, TroopObjDic);
        ClearEffectCounts();
        Artifact_Embattle(CampIds.Both, false);
    }

    /// <summary>
    /// Gives the soldiers their AI and first targets, one troop per frame, and then collects garbage, which would otherwise interrupt the
    /// fight. <see cref="StartFight"/> does not wait for this: it completes what is left.
    /// </summary>
    public IEnumerator TroopReadyFight()
    {
        foreach (var troop in TroopObjDic.Values)
            troopsWithoutAi.Enqueue(troop);
        yield return Wait.EndOfFrame;
        while (RegisterNextTroop())
            yield return Wait.EndOfFrame;
        if (StartFight_Bool)
            yield break;
        SystemInfo.SuppressGc();
        hasSuppressedGc = true;
    }

    /// <summary>
    /// Prepares the fight of the next wave. The troops of <paramref name="camp"/> are new; on a restart or for camp 0 all are.
    /// </summary>
    public void NextBattleReady(int camp, bool isRestart)
    {
        if (battleManager is null)
            return;
        SetReady();
        foreach (var troop in TroopObjDic.Values)
        {
            if (camp != CampIds.Both && !isRestart && troop.Camp != camp)
                continue;
            Attend_A_War_Logic(troop, false, (SceneName)battleManager.m_modeOfOperation, null);
        }
        CommonSkillsLogic.BeginWave();
        ResetArtifact_Hero(camp);
        PlayFightIdle();
        m_AmbushManager.initAmbush(AmbushDic = input.AmbushDic, battleManager);
    }

    /// <summary>Gives all soldiers a first target that have none.</summary>
    public void TroopFindTargetInReady()
    {
        foreach (var troop in TroopObjDic.Values)
            foreach (var unit in troop.UnitsMap.Values)
                unit.CurTargetUnit ??= unit.FindTargetInAllEnemy();
    }

    /// <summary>
    /// Starts the fight. From here on, its course depends only on the armies, the server's random number and the player's actions.
    /// </summary>
    public void StartFight()
    {
        while (RegisterNextTroop())
        {
        }
        m_skillLogic.ReserveFor(unitMap.Count);
        if (!hasSuppressedGc)
            SystemInfo.SuppressGc();
        hasSuppressedGc = false;
        Game.Current.Random.Reseed(input.ServerRandomNum + battleManager.GetCurBattleIndex());
        StartFight_Bool = true;
        if (CommonSkillsLogic.God_Punishing_Hands_iExist())
            return; // the troops advance when this skill has hit
        var monsters = input.mCurNpcGroupInfo;
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
        {
            var delay = troop.Camp == CampIds.Self ? monsters?.selfDelayAI : monsters?.enemyDelayAI;
            Attend_A_War_Logic_Start(troop, false, Quaternion.Identity, false, delay ?? 0f);
        }
    }

    /// <summary>
    /// Adds a troop to the report and gives its soldiers their AI. <paramref name="parent"/> is the soldier that summoned them, if any.
    /// </summary>
    public bool Attend_A_War_Logic(CTroop troop, bool support, SceneName scene, CUnit? parent)
    {
        if (scene != SceneName.Battle || troop.UnitsMap.Count == 0)
            return true;
        m_BattlefieldReports.InitTroopsData(troop);
        foreach (var unit in troop.UnitsMap.Values)
            unit.AddLogicAI(parent);
        return true;
    }

    /// <summary>Sends a troop into the fight. A <paramref name="support"/> troop first turns to <paramref name="rotation"/>.</summary>
    public bool Attend_A_War_Logic_Start(CTroop troop, bool support, Quaternion rotation, bool isSummon, float aiDelay)
    {
        m_battleGridMgr.SetMaxRadius(maxRadius + SearchMargin);
        foreach (var unit in troop.UnitsMap.Values)
        {
            if (support)
                unit.Owner.Rotation = rotation;
            unit.AddSelfToGridManager();
            if (isSummon)
                unit.ShowBorn(true);
            else
                PrepareForFight(unit, support);
            unit.SetVoidUnit(unit.Unit_Void(), aiDelay);
            // Soldiers that died in an earlier wave are still in their troop, some of them with inactive objects.
            if (!unit.UnitIsDead())
                unit.OpenNavmeshController();
        }
        return false;
    }

    /// <summary>Clears the field between two waves. A restart also clears the results and listeners of the abandoned fight.</summary>
    public void ResetData(bool isReStart)
    {
        CurBattleTime = 0f;
        m_AmbushManager.ClearData();
        foreach (var commander in commanders)
            commander.ResetData(isReStart);
        troopsWithoutAi.Clear();
        ClearLostTroops();
        ReleaseProjectiles();
        StopAllRoutines();
        if (!isReStart)
            return;
        BattleEventsLister.Instance.ClearAllCallback();
        FightResult = 0;
        m_BattlefieldReports.ClearData();
        ClearEffectCounts();
        ResetSpeed();
        CorrectionGrey_ColorLookup(input.m_Grey, 0f);
    }

    private static void PrepareForFight(CUnit unit, bool support)
    {
        unit.ShowFightIdle(true, support);
        unit.Owner.Get<SimpleAI>()?.SetSimpleAiIsStart(true);
    }

    private void SetReady()
    {
        ReadyFight_Bool = true;
        StartFight_Bool = false;
        OverFight = false;
        waveWinner = Undecided;
        TroopObjDic = battleManager.TroopObjDic;
    }

    private bool RegisterNextTroop()
    {
        if (!troopsWithoutAi.TryDequeue(out var troop))
            return false;
        if (!troop.Exists())
            return true;
        m_BattlefieldReports.InitTroopsData(troop);
        foreach (var unit in troop.UnitsMap.Values)
        {
            unit.CurTargetUnit ??= unit.FindTargetInAllEnemy();
            unit.AddLogicAI(null);
        }
        return true;
    }
}
