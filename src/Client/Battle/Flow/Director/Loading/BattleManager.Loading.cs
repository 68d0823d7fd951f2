/*
 * Builds the list of steps that loads a battle and supplies the work for them. RunLoading carries
 * out one step per frame. Many steps read data into the shared input and start a background load
 * in the pools, passing the key of a later step; that step waits for its flag before it creates
 * the pooled objects. The terrain follows once the units of both camps are pooled, the troops are
 * deployed on it, and the last step readies the fight.
 */
using System.Collections;
using Engine;
using static GameHost.ELOADINGTYPE;

namespace GameHost;

/// <summary>The steps that load a battle from scratch, when its scene is entered or on a restart.</summary>
public sealed partial class BattleManager
{
    private const string TalkHolder = "battleTalkManagerObj";

    /// <summary>The battle map whose terrain is currently on the field; null if there is none yet, or if building it failed.</summary>
    private BattleMap? loadedMap;

    private SceneObject? TrapHolder => battleField.Child("ambushManager");

    /// <summary>
    /// Not an iterator itself: the whole list is built during the call, and the steps run only as
    /// the returned routine advances.
    /// </summary>
    private IEnumerator BattleLoading()
    {
        var runner = new BattleLoadingStepRunner<ELOADINGTYPE>();
        var flags = runner.Flags;
        // List order is only a priority, as a waiting step is passed over. A real dependency needs
        // a prerequisite, flag or condition: EInitTroopOnWar stands before EInitScenceObj but runs
        // after it. EInitBattleUI must stay the final entry, because the runner holds back the
        // last step until all others have run.
        runner.Add(
            new(EInitEnemyData, () => LoadEnemy(flags)),
            new(EPreLoadSelfData, () => LoadOwnArmy(flags)),
            new(EPreLoadSelfSkillsAB, () => pools.PreLoadSelfSkillsRes(flags, EInitSelfSkillsObjToPool)),
            new(EPreLoadEnemySkillsAB, () => pools.PreLoadEnemySkillsRes(flags, EInitEnemySkllsObjToPool)),
            new(EInitCorpsExtData, () => LoadRelief(flags)),
            new(EInitWeaponAndGod, () => LoadWeapons(flags)),
            new(ELoadCommonPrefabObj, () => pools.ParseCommonResInfo(runner.FlagSetter(EInitCommonObjToPool))),
            new(EInitBattleBuilding, () => battleLogic.OnInitBuildingData(input.m_BuildingsData, this)),
            new(EInitSelfUnitObjToPool, () => pools.CreateUnitPrefabToObjPool(Own)) { AwaitsFlag = true },
            new(EInitEnemyUnitObjToPool, () => pools.CreateUnitPrefabToObjPool(Enemy)) { AwaitsFlag = true },
            new(EInitTroopOnWar, InitTroopOnWar) { Prerequisites = [EInitScenceObj], Condition = IsGroundLoaded },
            new(EInitTroopOnWarFinish),
            new(EInitBattleTalkData, CreateTalkManager),
            new(EInitScenceObj, InitScenceObj) { Prerequisites = [EInitSelfUnitObjToPool, EInitEnemyUnitObjToPool] },
            new(EInitCorpsExtObjToPool, pools.CreateCorpsDataExtPrefabToPoll) { AwaitsFlag = true },
            new(EInitSelfSkillsObjToPool, () => pools.CreateSkillsPrefabToObjPool(Own)) { AwaitsFlag = true },
            new(EInitEnemySkllsObjToPool, () => pools.CreateSkillsPrefabToObjPool(Enemy)) { AwaitsFlag = true },
            new(EInitCommonObjToPool) { AwaitsFlag = true },
            new(EPreLoadDynamicMonsterRes, () => pools.PreLoadDynamicMonsterRes(flags, EPreloadDynamicMonsterResFinish)),
            new(EPreloadDynamicMonsterResFinish) { AwaitsFlag = true },
            new(EPreLoadExtRes, () => pools.PreLoadBattleExtRes(flags, EPreLoadExtResFinish)) { Prerequisites = [EInitScenceObj] },
            new(EPreLoadExtResFinish) { AwaitsFlag = true },
            new(EInitGodAndWeaponToPool, PoolWeapons) { AwaitsFlag = true },
            new(EInitLogicalData, UpdateBonuses),
            new(EInitBattleUI, InitBattleUI));
        return RunLoading(runner);
    }

    private void LoadEnemy(Dictionary<ELOADINGTYPE, bool> flags)
    {
        CFormation.Instance.initConfig("EmbattleConfig");
        input.OnLoadingEmbattleObject(battleField.Child("embattle"), battleField.Child("embattle_2"));
        input.DeploymentSlots.Show(true);
        input.OnloadingCopyData();
        // The key names the step that this load releases, here the pooling of the enemy's units.
        pools.PreLoadEnemyBattleRes(flags, EInitEnemyUnitObjToPool, true);
    }

    private void LoadOwnArmy(Dictionary<ELOADINGTYPE, bool> flags)
    {
        (curBattleIndex, m_modeOfOperation) = (1, (int)SceneName.Battle);
        BattleWarriorManager.Instance.ClearSelfWarriorNameDic();
        input.OnLoadingEmbattleData();
        input.OnLoadingMyCorpsData();
        input.OnLoadingDoBattleReliefTroopsData();
        pools.PreLoadSelfBattleRes(flags, EInitSelfUnitObjToPool, true);
    }

    private void LoadRelief(Dictionary<ELOADINGTYPE, bool> flags)
    {
        input.OnLoadingAwaitReliefTroopsData();
        pools.PreloadCorpsDataExtRes(flags, EInitCorpsExtObjToPool, true);
    }

    private void LoadWeapons(Dictionary<ELOADINGTYPE, bool> flags)
    {
        // Also selects the hero, whose id PoolWeapons reads later.
        InitWeaponAndGod(BothCamps);
        pools.PreaLoadWeaponAndGodRes(flags, EInitGodAndWeaponToPool, true);
    }

    private void PoolWeapons()
    {
        // Fills the pool first, since the hero's skill objects are taken from it in the next call.
        pools.CreateWeaponAndGodPrefabToPoll();
        LoadResGodSkillExt(input.m_CurGodId);
    }

    private void CreateTalkManager()
    {
        var talk = new SceneObject(TalkHolder, Owner).Add<BattleTalkManager>();
        // Without an NPC group the talk manager still exists, but receives no talk to play.
        if (input.mCurNpcGroupInfo is { } group)
            talk.InitCurBattleTlakInfo(group.battleTalkId);
    }

    private void InitScenceObj()
    {
        input.OnLoadingAmbushData(TrapHolder);
        input.InitMyCorpsDataList();
        // Terrain is rebuilt only when the map differs from the one on the field, so restarting on
        // the same map keeps it. A failed build leaves loadedMap null, and the next load tries
        // again.
        if (loadedMap != input.m_BattleMap)
        {
            BattleMapManager.Instance.DestroyClips();
            loadedMap = BattleMapManager.Instance.UpdateTerrains(input.m_BattleMap) ? input.m_BattleMap : null;
        }
        // Only logged: loading continues without terrain.
        if (loadedMap is null)
            Log.Error($"The map of monster group {input.MonsterGroupID} is missing or invalid: the battle has no terrain.");
        BattleMusicPlayer.LoadSounds();
    }

    /// <summary>
    /// With no terrain there is no navigation mesh to wait for; waiting anyway would hold back the
    /// troops until loading times out. With terrain, troops are deployed only after the mesh is
    /// baked.
    /// </summary>
    private bool IsGroundLoaded() => loadedMap is null || BattleMapManager.Instance.NavMeshIsBakeFinish();

    /// <summary>
    /// Both unit pools are filled by now, because the prerequisite EInitScenceObj itself waits for
    /// them.
    /// </summary>
    private void InitTroopOnWar()
    {
        Deploy(Enemy);
        Deploy(Own);
    }

    private void InitBattleUI()
    {
        // Needs the weapon lists that LoadWeapons filled, which is assured because this step runs
        // last.
        fightReady();
        InstanceManager.Lua.DoString("GlobalFunc:LoadingBattleUi(0)");
        // Otherwise the battle is shown when the progress bar is full.
        if (!isBehindLoadingScreen)
            ShowBattle();
    }
}
