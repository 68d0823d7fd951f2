using Lua;
using static GameHost.ELOADINGNEXTBATTLETYPE;

namespace GameHost;

/// <summary>
/// The next wave: behind the scripts' transition screen the winners go back to their places, and the loser's next army comes.
/// </summary>
public sealed partial class BattleManager
{
    // What the scripts are told of a transition.
    private const int WaveIsReady = 0;
    private const int TransitionBegins = 1;

    /// <summary>Seconds in which the player sees who has won the wave.</summary>
    private const float TransitionDelay = 1f;

    private int curBattleIndex;
    private bool traUIShowFinish;
    private LuaFunction? transitionEvent;

    /// <summary>The number of the enemy's present wave, from 1.</summary>
    public int GetCurBattleIndex() => curBattleIndex;

    public int GetMaxBattleCount() => curBattleIndex + input.mNextMonsterInfos.Count;

    /// <summary>The scripts tell whether their transition screen hides the field.</summary>
    public void SetTraUIShowFinish(bool isFinish) => traUIShowFinish = isFinish;

    /// <summary>The function is given 1 when a transition begins and 0 when the wave is ready, and the side whose army is new.</summary>
    public void SetBattleTransitionEvent(LuaFunction? nCallback)
    {
        transitionEvent?.Dispose();
        transitionEvent = nCallback;
    }

    public void RemoveTransitionEvent() => SetBattleTransitionEvent(null);

    public void SendTransitionEvent(int events, int refreshCamp) => transitionEvent?.Notify(events, refreshCamp);

    /// <param name="nCamp">The side that has won the wave.</param>
    public void LoadingNextBattle(int nCamp)
    {
        var loser = nCamp == Own ? Enemy : Own;
        var plan = new LoadingPlan<ELOADINGNEXTBATTLETYPE>();
        ELOADINGNEXTBATTLETYPE[] hidden = [EResetSurvivor];
        plan.Add(
            new(ETransitionDelay, () => BeginTransition(loser, plan.Setter(ETransitionDelayFinish))),
            new(ETransitionDelayFinish) { AwaitsFlag = true },
            new(EResetSurvivor, () => ResetTroopData(nCamp)) { After = [ETransitionDelayFinish], WhenScripts = () => traUIShowFinish },
            new(ENextBattleTransitionStart, () => SendTransitionEvent(TransitionBegins, loser)) { After = [ETransitionDelayFinish] },
            new(EInitNextBattleData, () => LoadNextArmy(loser, plan.Setter(EPreLoadNextResToPool))),
            new(EInitNextCorpsExtData, () => LoadNextRelief(plan.Setter(ELoadNextCorpsExtObjToPool))) { After = hidden },
            new(EInitNextWeaponAndGodData, () => LoadNextWeapons(loser, plan.Setter(EPreloadNextWeaponResObjToPool))),
            new(EPreLoadNextResToPool, () => pools.CreateNextMonsterPrefabToObjPool(loser)) { After = hidden, AwaitsFlag = true },
            new(ELoadNextCorpsExtObjToPool, pools.CreateNextCorpsDataExtPrefabToPoll) { AwaitsFlag = true },
            new(EInitNextTroopOnWar, () => InitNextMonsterOnWar(loser)) { After = [EPreLoadNextResToPool] },
            new(EPreloadNextWeaponResObjToPool, pools.CreateNextWeaponResToPoll) { After = hidden, AwaitsFlag = true },
            new(EPreLoadNextExtRes, () => pools.PreLoadNextBattleExtRes(plan.Setter(EPreLoadNextExtResFinish))),
            new(EPreLoadNextExtResFinish) { AwaitsFlag = true },
            new(EResetBattleData, () => ResetBattleData(isReStart: false)) { After = hidden },
            new(EStartNextFight, () => startNextBattle(loser)));
        StartRoutine(Follow(plan));
    }

    /// <summary>
    /// Puts the troops of one side back into their formations. All others leave, and so do those that are beaten or only helped.
    /// </summary>
    public void ResetTroopData(int nCamp)
    {
        WithdrawAll(troop => troop.Camp != nCamp || troop.SupportTroop || troop.WipeOut || troop.IsAllDie);
        foreach (var troop in TroopObjDic.Values)
            troop.ResetData();
    }

    public void ResetBattleData(bool isReStart)
    {
        battleLogic.ResetData(isReStart);
        input.OnLoadingAmbushData(TrapHolder);
    }

    private void BeginTransition(int loser, Action delayOver)
    {
        if (loser == Enemy)
            curBattleIndex++;
        traUIShowFinish = false;
        input.ClearPreData(loser);
        StartRoutine(Yielders.After(TransitionDelay, delayOver));
    }

    /// <summary>The winners keep their troop numbers, under which they still stand on the field.</summary>
    private void LoadNextArmy(int camp, Action loaded)
    {
        if (camp == Enemy)
        {
            input.OnLoadingNextMonsterData();
        }
        else
        {
            input.OnLoadingNextEmBattleData();
            input.OnLoadingMyCorpsData();
            input.OnLoadingDoBattleReliefTroopsData();
            input.InitMyCorpsDataList();
        }
        pools.PreLoadNextCorpsRes((Camp)camp, loaded);
    }

    private void LoadNextRelief(Action loaded)
    {
        input.OnLoadingAwaitReliefTroopsData();
        pools.PreLoadNextCorpsExtRes(loaded);
    }

    private void LoadNextWeapons(int camp, Action loaded)
    {
        InitWeaponAndGod(camp);
        pools.PreLoadNextWeaponSkillsRes((Camp)camp, loaded);
    }

    private void InitNextMonsterOnWar(int camp)
    {
        Deploy(camp);
        battleLogic.PlayIdle();
    }

    private void startNextBattle(int camp)
    {
        battleLogic.NextBattleReady(camp, false);
        battleLogic.Artifact_Embattle(camp, false);
        battleLogic.TroopFindTargetInReady();
        IsLoaded = true;
        // Last, because the scripts may start the fight at once.
        SendTransitionEvent(WaveIsReady, camp);
    }
}
