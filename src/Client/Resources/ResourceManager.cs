using Engine;

namespace ResManager;

/// <summary>Preloads resources that are not in bundles.</summary>
public static class ResourceManager
{
    private static readonly PerGame<PreloadTaskPoller> Tasks = new(() => new PreloadTaskPoller());

    public static void Preload(IEnumerable<IWaitableOperation> loads, string taskName, Action? doneCall)
    {
        var requestList = loads.ToList();
        Tasks.Value.Add(new LoadAsyncTask(taskName, () => requestList.TrueForAll(l => l.IsDone), doneCall));
    }

    /// <summary>Suppresses the callbacks of the tasks with this name.</summary>
    public static void StopPreloadTaskByName(string taskName) => Tasks.Value.Stop(taskName);
}
