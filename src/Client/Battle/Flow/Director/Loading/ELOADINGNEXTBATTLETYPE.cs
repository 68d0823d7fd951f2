namespace GameHost;

/// <summary>Steps for loading the next wave, in order of priority.</summary>
public enum ELOADINGNEXTBATTLETYPE
{
    ETransitionDelay = 0,
    ETransitionDelayFinish = 1,
    EResetSurvivor = 2,
    ENextBattleTransitionStart = 3,
    EInitNextBattleData = 4,
    EInitNextCorpsExtData = 5,
    EInitNextWeaponAndGodData = 6,
    EPreLoadNextResToPool = 7,
    ELoadNextCorpsExtObjToPool = 8,
    EInitNextTroopOnWar = 9,
    EPreloadNextWeaponResObjToPool = 10,
    EPreLoadNextExtRes = 11,
    EPreLoadNextExtResFinish = 12,
    EResetBattleData = 13,
    EStartNextFight = 14,

    /// <summary>Number of steps; not a step itself.</summary>
    ELoadingTypeCount = 15,
}
