/*
 * Numbers the steps of loading a battle from 0 to 24 without gaps, so the closing count of 25
 * equals the number of steps. The values are written out by hand: a step inserted in the middle
 * means renumbering those behind it and raising the count, or two names would share a value.
 */
namespace GameHost;

/// <summary>Steps for loading a battle, in order of priority.</summary>
public enum ELOADINGTYPE
{
    EInitEnemyData = 0,
    EPreLoadSelfData = 1,
    EPreLoadSelfSkillsAB = 2,
    EPreLoadEnemySkillsAB = 3,
    EInitCorpsExtData = 4,
    EInitWeaponAndGod = 5,
    ELoadCommonPrefabObj = 6,
    EInitBattleBuilding = 7,
    EInitSelfUnitObjToPool = 8,
    EInitEnemyUnitObjToPool = 9,
    EInitTroopOnWar = 10,
    EInitTroopOnWarFinish = 11,
    EInitBattleTalkData = 12,
    EInitScenceObj = 13,
    EInitCorpsExtObjToPool = 14,
    EInitSelfSkillsObjToPool = 15,
    EInitEnemySkllsObjToPool = 16,
    EInitCommonObjToPool = 17,
    EPreLoadDynamicMonsterRes = 18,
    EPreloadDynamicMonsterResFinish = 19,
    EPreLoadExtRes = 20,
    EPreLoadExtResFinish = 21,
    EInitGodAndWeaponToPool = 22,
    EInitLogicalData = 23,
    EInitBattleUI = 24,

    /// <summary>Number of steps; not a step itself.</summary>
    ELoadingTypeCount = 25,
}
