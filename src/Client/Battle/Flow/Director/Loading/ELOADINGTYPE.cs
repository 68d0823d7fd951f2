namespace GameHost;

/// <summary>The steps in which a battle is loaded. Of those that are due, the lowest runs first.</summary>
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

    /// <summary>No step.</summary>
    ELoadingTypeCount = 25,
}
