using System.Collections;
using System.Diagnostics;
using Engine;

namespace GameHost;

/// <summary>Runs a loading, a step in each frame, moves the bar along, and sees to it that no loading is without an end.</summary>
public sealed partial class BattleManager
{
    // What the bar tells when it has come where it was sent.
    private const int BarBegins = 1;
    private const int BarMoves = 2;
    private const int BarEnds = 3;

    private const float FullPercent = 100f;

    /// <summary>Real seconds in which no step can run, after which the battle is given up.</summary>
    private const float LoadingTimeout = 30f;

    private long loadingSince;
    private bool isBehindLoadingScreen;

    /// <summary>What the camera draws. Behind the loading screen it draws nothing: there every frame is a step of the loading.</summary>
    private int visibleLayers;

    /// <summary>The battle is being loaded from its beginning, or was given up: it cannot be restarted now.</summary>
    private bool loadingStart;

    /// <summary>Nothing is being loaded: the troops stand ready, or they fight.</summary>
    public bool IsLoaded { get; private set; }

    public void onSceneInitFinish(int mapID)
    {
        (loadingSince, isBehindLoadingScreen) = (Stopwatch.GetTimestamp(), true);
        if (Camera.Main is { } camera)
            (visibleLayers, camera.LayerMask) = (camera.LayerMask, 0);
        BattleMusic.Begin();
        ScriptScreenEvents.Raise("WndSceneInitFinish");
        MoveBar(0f, BarBegins);
    }

    public void onLoadingStep(int mapID, int step)
    {
        if (mapID != (int)SceneName.Battle)
            return;
        if (step == BarBegins)
        {
            loadingStart = true;
            StartRoutine(BattleLoading());
        }
        else if (step == BarEnds)
        {
            TryOrAbandon(ShowBattle);
        }
    }

    /// <summary>Gives up a battle that cannot go on: the scripts tell the player and lead him home.</summary>
    public void Abandon(string reason)
    {
        Log.Error($"The battle cannot go on: {reason}");
        StopAllRoutines();
        (loadingStart, IsLoaded) = (true, false);
        battleLogic.IsOverFight = true;
        if (isBehindLoadingScreen)
            EndLoading();
        InstanceManager.Lua.CallIfDefined("GlobalFunc.BattleFailed", reason);
    }

    /// <summary>Ends early, and leaves the plan undone, when the battle had to be given up.</summary>
    private IEnumerator RunLoading<TKey>(LoadingSequence<TKey> sequence) where TKey : notnull
    {
        IsLoaded = false;
        var fraction = FullPercent / (sequence.Flags.Count + 1);
        var (progress, waited) = (0f, 0f);
        while (!sequence.IsDone)
        {
            yield return null;
            var hasRun = false;
            if (!TryOrAbandon(() => hasRun = sequence.RunNext()))
                yield break;
            if (hasRun)
            {
                (progress, waited) = (sequence.IsDone ? FullPercent : progress + fraction, 0f);
                MoveBar(progress, sequence.IsDone ? BarEnds : BarMoves);
            }
            else if (Time.Scale > 0f && !sequence.AwaitsScripts && (waited += Time.RealDelta) > LoadingTimeout)
            {
                Abandon($"its loading waits in vain ({sequence})");
                yield break;
            }
        }
    }

    /// <summary>Does what the battle cannot go on without; false when that has failed and the battle is given up.</summary>
    internal bool TryOrAbandon(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception exception)
        {
            Log.Failure("The battle", exception);
            Abandon(exception.Message);
            return false;
        }
    }

    private void MoveBar(float percent, int step)
    {
        if (isBehindLoadingScreen)
            levelManager.SetToProgress(percent, 0.01f, step);
    }

    private void ShowBattle()
    {
        (loadingStart, IsLoaded) = (false, true);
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
