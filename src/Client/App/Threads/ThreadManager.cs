using Engine;

namespace GameHost;

/// <summary>Runs the long jobs of an update one after the other on worker threads, and reports their progress on the main thread.</summary>
public sealed class ThreadManager : Manager
{
    private readonly CancellationTokenSource cancellation = new();
    private readonly LoomManager loom = InstanceManager.Loom;
    private Action<NotiData>? func;
    private Task lastTask = Task.CompletedTask;

    /// <summary>Adds a job. From now on <paramref name="func"/> receives the reports of all jobs.</summary>
    public void AddEvent(ThreadEvent ev, Action<NotiData>? func)
    {
        this.func = func;
        var before = lastTask;
        lastTask = Task.Run(() => Handle(ev, before));
    }

    protected override void OnDestroyed() => cancellation.Cancel();

    private async Task Handle(ThreadEvent ev, Task before)
    {
        await before;
        try
        {
            if (ev.Key == NotiConst.UPDATE_EXTRACT)
                Extract(ev);
            else if (ev.Key == NotiConst.UPDATE_DOWNLOAD)
                await new FileDownload($"{ev.evParams[0]}", $"{ev.evParams[1]}", RaiseProgress).Run(cancellation.Token);
        }
        catch (Exception exception)
        {
            Log.Error(exception.Message);
        }
    }

    private void Extract(ThreadEvent ev)
    {
        Log.Warning($"Thread evParams: >>{ev.evParams.Count}");
        RaiseProgress(NotiConst.UPDATE_DOWNLOAD, null);
    }

    private void RaiseProgress(string name, object? body) => loom.QueueOnMainThread(() =>
    {
        if (cancellation.IsCancellationRequested)
            return;
        func?.Invoke(new NotiData(name, body));
        Controller.Instance.ExecuteCommand(new Message(name, body));
    });
}
