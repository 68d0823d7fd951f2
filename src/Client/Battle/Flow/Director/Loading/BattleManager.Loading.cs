using System.Collections;
using Engine;
using static GameHost.ELOADINGTYPE;

namespace GameHost;

/// <summary>How a battle is loaded from its beginning: when its scene is entered, and again when it is restarted.</summary>
public sealed partial class BattleManager
{
    private const string TalkHolder = "battleTalkManagerObj";

    /// <summary>The map that the field was made from; null when that has failed.</summary>
    private BattleMap? ground;

    private SceneObject? TrapHolder => battleField.Child("ambushManager");

    private IEnumerator BattleLoading()
    {
        var sequence = new LoadingSequence<ELOADINGTYPE>();
        var flags = sequence.Flags;
        sequence.Add(
            new(EInitEnemyData, () => LoadEnemy(flags)),
            new(EPreLoadSelfData, () => LoadOwnArmy(flags)),
            new(EPreLoadSelfSkillsAB, () => pools.PreLoadSelfSkillsRes(flags, EInitSelfSkillsObjToPool)),
            new(EPreLoadEnemySkillsAB, () => pools.PreLoadEnemySkillsRes(flags, EInitEnemySkllsObjToPool)),
            new(EInitCorpsExtData, () => LoadRelief(flags)),
            new(EInitWeaponAndGod, () => LoadWeapons(flags)),
            new(ELoadCommonPrefabObj, () => pools.ParseCommonResInfo(sequence.FlagSetter(EInitCommonObjToPool))),
            new(EInitBattleBuilding, () => battleLogic.OnInitBuildingData(input.m_BuildingsData, this)),
            new(EInitSelfUnitObjToPool, () => pools.CreateUnitPrefabToObjPool(Own)) { AwaitsFlag = true },
            new(EInitEnemyUnitObjToPool, () => pools.CreateUnitPrefabToObjPool(Enemy)) { AwaitsFlag = true },
            new(EInitTroopOnWar, InitTroopOnWar) { Prerequisites = [EInitScenceObj], Condition = IsGroundLoaded },
            new(EInitTroopOnWarFinish),
            new(EInitBattleTalkData, MakeTalk),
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
        return RunLoading(sequence);
    }

    private void LoadEnemy(Dictionary<ELOADINGTYPE, bool> flags)
    {
        CFormation.Instance.initConfig("EmbattleConfig");
        input.OnLoadingEmbattleObject(battleField.Child("embattle"), battleField.Child("embattle_2"));
        input.Frames.Show(true);
        input.OnloadingCopyData();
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
        InitWeaponAndGod(BothCamps);
        pools.PreaLoadWeaponAndGodRes(flags, EInitGodAndWeaponToPool, true);
    }

    private void PoolWeapons()
    {
        pools.CreateWeaponAndGodPrefabToPoll();
        LoadResGodSkillExt(input.m_CurGodId);
    }

    private void MakeTalk()
    {
        var talk = new SceneObject(TalkHolder, Owner).Add<BattleTalkManager>();
        if (input.mCurNpcGroupInfo is { } group)
            talk.InitCurBattleTlakInfo(group.battleTalkId);
    }

    private void InitScenceObj()
    {
        input.OnLoadingAmbushData(TrapHolder);
        input.InitMyCorpsDataList();
        if (ground != input.m_BattleMap)
        {
            BattleMapManager.Instance.DestroyClips();
            ground = BattleMapManager.Instance.UpdateTerrains(input.m_BattleMap) ? input.m_BattleMap : null;
        }
        if (ground is null)
            Log.Error($"The battle against group {input.MonsterGroupID} has no map that a ground could be built from.");
        BattleMusic.LoadSounds();
    }

    private bool IsGroundLoaded() => ground is null || BattleMapManager.Instance.NavMeshIsBakeFinish();

    private void InitTroopOnWar()
    {
        Deploy(Enemy);
        Deploy(Own);
    }

    private void InitBattleUI()
    {
        fightReady();
        InstanceManager.Lua.DoString("GlobalFunc:LoadingBattleUi(0)");
        // Otherwise the battle is shown when the bar is full.
        if (!isBehindLoadingScreen)
            ShowBattle();
    }
}
