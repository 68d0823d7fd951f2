using Engine;

namespace GameHost;

/// <summary>Runs jobs beside the main thread, at most eight at once, and brings their results back to it.</summary>
public sealed class LoomManager : Manager
{
    private const int maxThreads = 8;

    private readonly SemaphoreSlim freeThreads = new(maxThreads);
    private readonly Lock guard = new();
    private List<Action> _actions = [];
    private List<Action> _currentActions = [];
    private readonly List<(float Time, Action Action)> _delayed = [];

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
            _actions.Add(action);
    }

    /// <summary>Runs the action after <paramref name="time"/> seconds of game time. From the main thread.</summary>
    public void QueueOnMainThread(Action action, float time)
    {
        if (time == 0f)
            QueueOnMainThread(action);
        else
            _delayed.Add((Time.Now + time, action));
    }

    protected override void OnFrame()
    {
        lock (guard)
            (_actions, _currentActions) = (_currentActions, _actions);
        TakeDue();
        foreach (var action in _currentActions)
            Run(action);
        _currentActions.Clear();
    }

    /// <summary>Puts the delayed actions whose time has come behind the others, in the order in which they were queued.</summary>
    private void TakeDue()
    {
        var kept = 0;
        for (var i = 0; i < _delayed.Count; i++)
        {
            var item = _delayed[i];
            if (item.Time <= Time.Now)
                _currentActions.Add(item.Action);
            else
                _delayed[kept++] = item;
        }
        _delayed.RemoveRange(kept, _delayed.Count - kept);
    }

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Log.Failure("queued for the main thread", failure);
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
