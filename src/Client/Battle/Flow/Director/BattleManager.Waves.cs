using Lua;
using static GameHost.ELOADINGNEXTBATTLETYPE;

namespace GameHost;

/// <summary>
/// Transition to the next wave: behind the scripts' transition screen, the winners return to their formations and
/// the loser's next army is loaded.
/// </summary>
public sealed partial class BattleManager
{
    // Events of the transition between two waves, passed to the callback of <see cref="SetBattleTransitionEvent"/>: WaveIsReady when the
    // next wave can be fought, TransitionBegins when the transition to it starts.
    private const int WaveIsReady = 0;
    private const int TransitionBegins = 1;

    /// <summary>Seconds between the end of a wave and the transition to the next one, in which the player sees the result.</summary>
    private const float TransitionDelay = 1f;

    private int curBattleIndex;
    private bool isTransitionScreenShown;
    private LuaFunction? transitionEvent;

    /// <summary>Number of the current enemy wave, starting at 1.</summary>
    public int GetCurBattleIndex() => curBattleIndex;

    public int GetMaxBattleCount() => curBattleIndex + input.mNextMonsterInfos.Count;

    /// <summary>Scripts report here whether their transition screen covers the field.</summary>
    public void SetTraUIShowFinish(bool isFinish) => isTransitionScreenShown = isFinish;

    /// <summary>
    /// Sets the callback for wave transitions. Its arguments are 1 when a transition begins or 0 when the wave is ready, and the camp that
    /// gets a new army.
    /// </summary>
    public void SetBattleTransitionEvent(LuaFunction? nCallback)
    {
        transitionEvent?.Dispose();
        transitionEvent = nCallback;
    }

    public void RemoveTransitionEvent() => SetBattleTransitionEvent(null);

    public void SendTransitionEvent(int events, int refreshCamp) => transitionEvent?.Notify(events, refreshCamp);

    /// <summary>Loads the next wave behind the transition screen.</summary>
    /// <param name="nCamp">The camp that has won the wave.</param>
    public void LoadingNextBattle(int nCamp)
    {
        var loser = nCamp == Own ? Enemy : Own;
        var runner = new BattleLoadingStepRunner<ELOADINGNEXTBATTLETYPE>();
        ELOADINGNEXTBATTLETYPE[] hidden = [EResetSurvivor];
        runner.Add(
            new(ETransitionDelay, () => BeginTransition(loser, runner.FlagSetter(ETransitionDelayFinish))),
            new(ETransitionDelayFinish) { AwaitsFlag = true },
            new(EResetSurvivor, () => ResetTroopData(nCamp))
            {
                Prerequisites = [ETransitionDelayFinish],
                ScriptCondition = () => isTransitionScreenShown,
            },
            new(ENextBattleTransitionStart, () => SendTransitionEvent(TransitionBegins, loser))
            {
                Prerequisites = [ETransitionDelayFinish],
            },
            new(EInitNextBattleData, () => LoadNextArmy(loser, runner.FlagSetter(EPreLoadNextResToPool))),
            new(EInitNextCorpsExtData, () => LoadNextRelief(runner.FlagSetter(ELoadNextCorpsExtObjToPool))) { Prerequisites = hidden },
            new(EInitNextWeaponAndGodData, () => LoadNextWeapons(loser, runner.FlagSetter(EPreloadNextWeaponResObjToPool))),
            new(EPreLoadNextResToPool, () => pools.CreateNextMonsterPrefabToObjPool(loser)) { Prerequisites = hidden, AwaitsFlag = true },
            new(ELoadNextCorpsExtObjToPool, pools.CreateNextCorpsDataExtPrefabToPoll) { AwaitsFlag = true },
            new(EInitNextTroopOnWar, () => InitNextMonsterOnWar(loser)) { Prerequisites = [EPreLoadNextResToPool] },
            new(EPreloadNextWeaponResObjToPool, pools.CreateNextWeaponResToPoll) { Prerequisites = hidden, AwaitsFlag = true },
            new(EPreLoadNextExtRes, () => pools.PreLoadNextBattleExtRes(runner.FlagSetter(EPreLoadNextExtResFinish))),
            new(EPreLoadNextExtResFinish) { AwaitsFlag = true },
            new(EResetBattleData, () => ResetBattleData(isReStart: false)) { Prerequisites = hidden },
            new(EStartNextFight, () => startNextBattle(loser)));
        StartRoutine(RunLoading(runner));
    }

    /// <summary>
    /// Returns the troops of a camp to their formations. Removes all other troops and those that are wiped out. Support troops, such as
    /// soldiers that have risen again, stay only if nobody else could fight the next wave.
    /// </summary>
    public void ResetTroopData(int nCamp)
    {
        var isArmyLeft = TroopObjDic.Values.Any(troop =>
            troop.Camp == nCamp && !troop.SupportTroop && BattleToolkits.FindAnyActiveUnitByTroop(troop.UnitsMap) is not null);
        WithdrawAll(troop => troop.Camp != nCamp || troop.SupportTroop && isArmyLeft || troop.WipeOut || troop.IsAllDie);
        foreach (var troop in TroopObjDic.Values)
            troop.ResetData();
    }

    /// <summary>Clears the field between two waves and places the traps again.</summary>
    public void ResetBattleData(bool isReStart)
    {
        battleLogic.ResetData(isReStart);
        input.OnLoadingAmbushData(TrapHolder);
    }

    private void BeginTransition(int loser, Action delayOver)
    {
        if (loser == Enemy)
            curBattleIndex++;
        isTransitionScreenShown = false;
        input.ClearPreData(loser);
        StartRoutine(Yielders.RunAfterDelay(TransitionDelay, delayOver));
    }

    /// <summary>
    /// Loads the next army of a camp that has lost the wave, and calls <paramref name="loaded"/> when its bundles are loaded. The winners
    /// keep their troop ids, because their troops remain on the field.
    /// </summary>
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
        // In a skipped fight the new soldiers are hidden at once, since nothing covers the field.
        foreach (var troop in TroopObjDic.Values)
            troop.SetSkip(battleLogic.GetSkip());
        battleLogic.PlayIdle();
    }

    private void startNextBattle(int camp)
    {
        battleLogic.NextBattleReady(camp, false);
        battleLogic.Artifact_Embattle(camp, false);
        battleLogic.TroopFindTargetInReady();
        IsLoaded = true;
        // Last, because the callback may start the fight immediately.
        SendTransitionEvent(WaveIsReady, camp);
    }
}
