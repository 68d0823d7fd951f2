using Engine;

namespace GameHost;

/// <summary>Runs the observers that other threads have queued, once per frame. They can be queued before this component exists.</summary>
public sealed class Runloop : Component
{
    private static readonly PerGame<MainThreadQueue> Queue = new(() => new MainThreadQueue());
    private static readonly PerGame<Runloop> Current = new(Make);

    /// <summary>Creates the component on the first call. Main thread only.</summary>
    public static Runloop Instance() => Current.Value;

    /// <summary>Queues an observer for the main thread. Ignored once the game is closing.</summary>
    public static void Add(RunloopObserver observer) => Queue.Value.Add(observer);

    /// <summary>An observer that returns to its pool after it has run; null once the game is closing.</summary>
    public static T? Create<T>() where T : RunloopObserver, new() => Queue.Value.Create<T>();

    /// <summary>Runs all queued observers on the main thread, including those that are queued in the meantime.</summary>
    protected override void OnFrame()
    {
        var queue = Queue.Value;
        while (queue.Pop() is { } observer)
        {
            observer.Operate();
            if (observer.recycle)
                queue.Recycle(observer);
        }
    }

    protected override void OnDestroyed() => Queue.Value.Close();

    private static Runloop Make() => new SceneObject("Runloop", Facade.AppGameManager).Add<Runloop>();
}
