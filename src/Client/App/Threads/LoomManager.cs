using Engine;

namespace GameHost;

/// <summary>Runs jobs on worker threads, at most eight at a time, and actions on the main thread.</summary>
public sealed class LoomManager : Manager
{
    private const int MaxThreads = 8;

    private readonly SemaphoreSlim freeThreads = new(MaxThreads);
    private readonly Lock guard = new();
    private List<Action> actions = [];
    private List<Action> currentActions = [];
    private readonly List<(float Time, Action Action)> delayed = [];

    /// <summary>Runs the job on the thread pool. Blocks while eight others are running. The job must report its errors itself.</summary>
    public void RunAsync(Action job)
    {
        freeThreads.Wait();
        ThreadPool.QueueUserWorkItem(_ => RunAction(job));
    }

    /// <summary>Runs the action in the next frame. Can be called from any thread.</summary>
    public void QueueOnMainThread(Action action)
    {
        lock (guard)
            actions.Add(action);
    }

    /// <summary>Runs the action after <paramref name="time"/> seconds of game time. Main thread only.</summary>
    public void QueueOnMainThread(Action action, float time)
    {
        if (time == 0f)
            QueueOnMainThread(action);
        else
            delayed.Add((Time.Now + time, action));
    }

    protected override void OnFrame()
    {
        lock (guard)
            (actions, currentActions) = (currentActions, actions);
        EnqueueDueActions();
        foreach (var action in currentActions)
            Run(action);
        currentActions.Clear();
    }

    /// <summary>
    /// Moves the delayed actions whose time has come to the actions that are run in this frame, in the order in which they were added.
    /// </summary>
    private void EnqueueDueActions()
    {
        var kept = 0;
        for (var i = 0; i < delayed.Count; i++)
        {
            var item = delayed[i];
            if (item.Time <= Time.Now)
                currentActions.Add(item.Action);
            else
                delayed[kept++] = item;
        }
        delayed.RemoveRange(kept, delayed.Count - kept);
    }

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Log.Failure("Running an action queued for the main thread", exception);
        }
    }

    private void RunAction(Action job)
    {
        try
        {
            job();
        }
        catch
        {
            // A job that can fail reports its result to the main thread itself; nothing else waits for it.
        }
        finally
        {
            freeThreads.Release();
        }
    }
}
