using Engine;

namespace GameHost;

/// <summary>Runs jobs beside the main thread, at most eight at once, and brings their results back to it.</summary>
public sealed class LoomManager : Manager
{
    private const int MaxThreads = 8;

    private readonly SemaphoreSlim freeThreads = new(MaxThreads);
    private readonly Lock guard = new();
    private List<Action> actions = [];
    private List<Action> currentActions = [];
    private readonly List<(float Time, Action Action)> delayed = [];

    /// <summary>Runs the job on the thread pool; waits first while eight others run. A job reports its failures itself.</summary>
    public void RunAsync(Action job)
    {
        freeThreads.Wait();
        ThreadPool.QueueUserWorkItem(_ => RunAction(job));
    }

    /// <summary>Runs the action in the next frame. From any thread.</summary>
    public void QueueOnMainThread(Action action)
    {
        lock (guard)
            actions.Add(action);
    }

    /// <summary>Runs the action after <paramref name="time"/> seconds of game time. From the main thread.</summary>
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

    /// <summary>Puts the delayed actions whose time has come behind the others, in the order in which they were queued.</summary>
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
            Log.Failure("queued for the main thread", exception);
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
            // A job that can fail hands its own result to the main thread; nobody else waits for it.
        }
        finally
        {
            freeThreads.Release();
        }
    }
}
