using System.Collections;
using System.Diagnostics;
using Engine;

namespace GameHost;

/// <summary>Runs a loading sequence with one step per frame, moves the progress bar, and abandons a sequence that is stuck.</summary>
public sealed partial class BattleManager
{
    // Stages of loading, from ProgressStarted to ProgressFinished. When the progress bar reaches the target that was set for a stage, it
    // calls onLoadingStep with that stage.
    private const int ProgressStarted = 1;
    private const int ProgressUpdated = 2;
    private const int ProgressFinished = 3;

    private const float FullPercent = 100f;

    /// <summary>
    /// Loading a battle is abandoned when no loading step could run for this many seconds of real time. Waiting for scripts does not count.
    /// </summary>
    private const float LoadingTimeout = 30f;

    private long loadingSince;
    private bool isBehindLoadingScreen;

    /// <summary>
    /// The main camera's layer mask during normal play, stored here while the loading screen is shown. Nothing is drawn behind that screen,
    /// because each frame delays the next loading step.
    /// </summary>
    private int visibleLayers;

    /// <summary>
    /// Whether a request to restart the battle is ignored: while it is being loaded, also for a restart, and after it was abandoned.
    /// </summary>
    private bool cannotRestart;

    /// <summary>Whether the battle is completely loaded: the troops are ready to fight, or are fighting.</summary>
    public bool IsLoaded { get; private set; }

    public void onSceneInitFinish(int mapID)
    {
        (loadingSince, isBehindLoadingScreen) = (Stopwatch.GetTimestamp(), true);
        if (Camera.Main is { } camera)
            (visibleLayers, camera.LayerMask) = (camera.LayerMask, 0);
        BattleMusicPlayer.Begin();
        GameToScreenEventSender.Raise("WndSceneInitFinish");
        ReportProgress(0f, ProgressStarted);
    }

    public void onLoadingStep(int mapID, int step)
    {
        if (mapID != (int)SceneName.Battle)
            return;
        if (step == ProgressStarted)
        {
            cannotRestart = true;
            StartRoutine(BattleLoading());
        }
        else if (step == ProgressFinished)
        {
            TryOrAbandon(ShowBattle);
        }
    }

    /// <summary>Gives up a battle that cannot continue. Scripts then inform the player and leave the scene.</summary>
    public void Abandon(string reason)
    {
        Log.Error($"Battle abandoned: {reason}");
        StopAllRoutines();
        (cannotRestart, IsLoaded) = (true, false);
        battleLogic.IsOverFight = true;
        if (isBehindLoadingScreen)
            EndLoading();
        InstanceManager.Lua.CallIfDefined("GlobalFunc.BattleFailed", reason);
    }

    /// <summary>
    /// Runs the steps of a loading sequence, one per frame, until all have run.
    /// Abandons the battle if a step throws, or if none can run for <see cref="LoadingTimeout"/>.
    /// </summary>
    private IEnumerator RunLoading<TKey>(BattleLoadingStepRunner<TKey> runner) where TKey : notnull
    {
        IsLoaded = false;
        var fraction = FullPercent / (runner.Flags.Count + 1);
        var (progress, waited) = (0f, 0f);
        while (!runner.IsDone)
        {
            yield return null;
            var hasRun = false;
            if (!TryOrAbandon(() => hasRun = runner.RunNext()))
                yield break;
            if (hasRun)
            {
                (progress, waited) = (runner.IsDone ? FullPercent : progress + fraction, 0f);
                ReportProgress(progress, runner.IsDone ? ProgressFinished : ProgressUpdated);
            }
            else if (Time.Scale > 0f && !runner.AwaitsScripts && (waited += Time.RealDelta) > LoadingTimeout)
            {
                Abandon($"loading timed out after {LoadingTimeout} s. Remaining steps: {runner}");
                yield break;
            }
        }
    }

    /// <summary>Runs an action without which the battle cannot continue. If it throws, abandons the battle and returns false.</summary>
    internal bool TryOrAbandon(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception exception)
        {
            Log.Failure("Battle", exception);
            Abandon(exception.Message);
            return false;
        }
    }

    private void ReportProgress(float percent, int step)
    {
        if (isBehindLoadingScreen)
            levelManager.SetToProgress(percent, 0.01f, step);
    }

    private void ShowBattle()
    {
        (cannotRestart, IsLoaded) = (false, true);
        InstanceManager.Lua.DoString("GlobalFunc:ShowBattleUi(0)");
        EndLoading();
        Log.Info($"battleLoadingFinish  costTime = {Stopwatch.GetElapsedTime(loadingSince).TotalSeconds:0.000}");
    }

    private void EndLoading()
    {
        if (isBehindLoadingScreen)
            Camera.Main?.LayerMask = visibleLayers;
        isBehindLoadingScreen = false;
        levelManager.UnDoLoading();
    }
}
