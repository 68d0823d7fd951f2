using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Getting ready for a fight, and starting it.
public sealed partial class BattlefieldLogic
{
    /// <summary>Added to the widest soldier for the grid's searches.</summary>
    private const float SearchMargin = 0.5f;

    /// <summary>The troops of the first loading that have no minds yet.</summary>
    private readonly Queue<CTroop> unregistered = [];

    private bool hasSuppressedGc;

    /// <summary>Puts up the buildings, in place of earlier ones.</summary>
    public void OnInitBuildingData(BuildingsData? buildings, BattleManager battleManager) =>
        (m_BuildingManager ??= new BuildingManager(Owner, battleManager)).initBuildings(buildings);

    /// <summary>Only the own god fights.</summary>
    public void ReadyFight(
        BattleManager battleManager, Dictionary<string, CAmbush>? ambushes, List<WeaponData>? myArtifacts, List<WeaponData>? otherArtifacts,
        GodData? myGod, GodData? otherGod, LordStruct myLord, LordStruct otherLord)
    {
        SetBattleManager(battleManager);
        BecomeReady();
        SkipStatus = false;
        LoadBaton();
        (Petrifaction, Frozen, GoldStone) = (Owner.Child("petrifaction"), Owner.Child("frozen"), Owner.Child("goldStone"));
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
        Game.Current.Objects.DestroyNow(CommonSkillsLogic); // of the try before
        CommonSkillsLogic = Owner.Add<CommonSkillsLogic>();
        CommonSkillsLogic.InitCommonSkillsLogic(battleManager, TroopObjDic);
        ForgetEffectCounts();
        Artifact_Embattle(CampIds.Both, false);
    }

    /// <summary>
    /// Gives the soldiers their minds and first targets, one troop in a frame, and packs them. The start of the fight does not wait for
    /// it.
    /// </summary>
    public IEnumerator TroopReadyFight()
    {
        foreach (var troop in TroopObjDic.Values)
            unregistered.Enqueue(troop);
        yield return Wait.EndOfFrame;
        while (RegisterNextTroop())
            yield return Wait.EndOfFrame;
        if (StartFight_Bool)
            yield break;
        HostMachine.SuppressGc();
        hasSuppressedGc = true;
    }

    /// <summary>For the new troops of <paramref name="camp"/>; on a restart and for camp 0 all are new.</summary>
    public void NextBattleReady(int camp, bool isRestart)
    {
        if (battleManager is null)
            return;
        BecomeReady();
        foreach (var troop in TroopObjDic.Values)
        {
            if (camp != CampIds.Both && !isRestart && troop.Camp != camp)
                continue;
            Attend_A_War_Logic(troop, false, (SceneName)battleManager.m_modeOfOperation, null);
            troop.SetSkip(SkipStatus);
        }
        CommonSkillsLogic.BeginWave();
        ResetArtifact_Hero(camp);
        PlayFightIdle();
        m_AmbushManager.initAmbush(AmbushDic = input.AmbushDic, battleManager);
    }

    public void TroopFindTargetInReady()
    {
        foreach (var troop in TroopObjDic.Values)
            foreach (var unit in troop.UnitsMap.Values)
                unit.CurTargetUnit ??= unit.FindTargetInAllEnemy();
    }

    /// <summary>From here on the fight depends on nothing but the armies, the server's number and the player's orders.</summary>
    public void StartFight()
    {
        while (RegisterNextTroop())
        {
        }
        m_skillLogic.ReserveFor(unitMap.Count);
        if (!hasSuppressedGc)
            HostMachine.SuppressGc();
        hasSuppressedGc = false;
        Game.Current.Random.Reseed(input.ServerRandomNum + battleManager.GetCurBattleIndex());
        StartFight_Bool = true;
        if (CommonSkillsLogic.God_Punishing_Hands_iExist())
            return; // the troops march when that skill has struck
        var monsters = input.mCurNpcGroupInfo;
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
        {
            var delay = troop.Camp == CampIds.Self ? monsters?.selfDelayAI : monsters?.enemyDelayAI;
            Attend_A_War_Logic_Start(troop, false, Quaternion.Identity, false, delay ?? 0f);
        }
    }

    /// <summary>Enters a troop into the report and gives its soldiers their minds. <paramref name="parent"/> summoned them.</summary>
    public bool Attend_A_War_Logic(CTroop troop, bool support, SceneName scene, CUnit? parent)
    {
        if (scene != SceneName.Battle || troop.UnitsMap.Count == 0)
            return true;
        m_BattlefieldReports.InitTroopsData(troop);
        foreach (var unit in troop.UnitsMap.Values)
            unit.AddLogicAI(parent);
        return true;
    }

    /// <summary>Sends a troop into the fight. One that comes as <paramref name="support"/> faces <paramref name="rotation"/>.</summary>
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
            // The dead of an earlier wave are still in their troop, and some of their bodies are switched off.
            if (!unit.UnitIsDead())
                unit.OpenNavmeshController();
        }
        return false;
    }

    /// <summary>Clears the field between two waves; a restart also forgets all that the given-up try did.</summary>
    public void ResetData(bool isReStart)
    {
        CurBattleTime = 0f;
        m_AmbushManager.ClearData();
        foreach (var commander in commanders)
            commander.ResetData(isReStart);
        unregistered.Clear();
        ForgetWipedOutTroops();
        ReleaseProjectiles();
        StopAllRoutines();
        if (!isReStart)
            return;
        BattleEventsLister.Instance.ClearAllCallback();
        FightResult = 0;
        m_BattlefieldReports.ClearData();
        ForgetEffectCounts();
        ResetSpeed();
        CorrectionGrey_ColorLookup(input.m_Grey, 0f);
    }

    private static void PrepareForFight(CUnit unit, bool support)
    {
        unit.ShowFightIdle(true, support);
        unit.Owner.Get<SimpleAI>()?.SetSimpleAiIsStart(true);
    }

    private void BecomeReady()
    {
        (ReadyFight_Bool, StartFight_Bool, OverFight) = (true, false, false);
        TroopObjDic = battleManager.TroopObjDic;
    }

    private bool RegisterNextTroop()
    {
        if (!unregistered.TryDequeue(out var troop))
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
