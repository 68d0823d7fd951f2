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
        var sequence = new LoadingSequence<ELOADINGNEXTBATTLETYPE>();
        ELOADINGNEXTBATTLETYPE[] hidden = [EResetSurvivor];
        sequence.Add(
            new(ETransitionDelay, () => BeginTransition(loser, sequence.FlagSetter(ETransitionDelayFinish))),
            new(ETransitionDelayFinish) { AwaitsFlag = true },
            new(EResetSurvivor, () => ResetTroopData(nCamp)) { Prerequisites = [ETransitionDelayFinish], ScriptCondition = () =>
            traUIShowFinish },
            new(ENextBattleTransitionStart, () =>
            SendTransitionEvent(TransitionBegins, loser)) { Prerequisites = [ETransitionDelayFinish] },
            new(EInitNextBattleData, () => LoadNextArmy(loser, sequence.FlagSetter(EPreLoadNextResToPool))),
            new(EInitNextCorpsExtData, () => LoadNextRelief(sequence.FlagSetter(ELoadNextCorpsExtObjToPool))) { Prerequisites = hidden },
            new(EInitNextWeaponAndGodData, () => LoadNextWeapons(loser, sequence.FlagSetter(EPreloadNextWeaponResObjToPool))),
            new(EPreLoadNextResToPool, () => pools.CreateNextMonsterPrefabToObjPool(loser)) { Prerequisites = hidden, AwaitsFlag = true },
            new(ELoadNextCorpsExtObjToPool, pools.CreateNextCorpsDataExtPrefabToPoll) { AwaitsFlag = true },
            new(EInitNextTroopOnWar, () => InitNextMonsterOnWar(loser)) { Prerequisites = [EPreLoadNextResToPool] },
            new(EPreloadNextWeaponResObjToPool, pools.CreateNextWeaponResToPoll) { Prerequisites = hidden, AwaitsFlag = true },
            new(EPreLoadNextExtRes, () => pools.PreLoadNextBattleExtRes(sequence.FlagSetter(EPreLoadNextExtResFinish))),
            new(EPreLoadNextExtResFinish) { AwaitsFlag = true },
            new(EResetBattleData, () => ResetBattleData(isReStart: false)) { Prerequisites = hidden },
            new(EStartNextFight, () => startNextBattle(loser)));
        StartRoutine(RunLoading(sequence));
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
        StartRoutine(Yielders.RunAfterDelay(TransitionDelay, delayOver));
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
