using Engine;

namespace ResManager;

/// <summary>Background loading tasks. They are polled ten times a second.</summary>
internal sealed class PreloadTaskPoller
{
    private const float Interval = 0.1f;

    private readonly List<LoadAsyncTask> tasks = [];

    public void Add(LoadAsyncTask task)
    {
        tasks.Add(task);
        if (!Game.Current.Timers.Contains(Update))
            Game.Current.Timers.Add(Interval, 0, Update);
    }

    /// <summary>Prevents the callbacks of all preloading tasks with this name. Their resources are still loaded.</summary>
    public void Stop(string name)
    {
        foreach (var task in tasks.Where(t => t.name == name))
            task.isStop = true;
    }

    private void Update()
    {
        foreach (var task in tasks.AsEnumerable().Reverse().Where(t => t.IsDone()).ToArray())
        {
            tasks.Remove(task);
            task.Finish();
        }
        if (tasks.Count == 0)
            Game.Current.Timers.Remove(Update);
    }
}
