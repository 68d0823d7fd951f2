using Engine;

namespace GameHost;

/// <summary>Runs, in each frame, the observers that other threads handed over. They may do so before its scene object exists.</summary>
public sealed class Runloop : Component
{
    private static readonly PerGame<MainThreadQueue> Queue = new(() => new MainThreadQueue());
    private static readonly PerGame<Runloop> Current = new(Make);

    /// <summary>Makes the scene object on the first call. Main thread only.</summary>
    public static Runloop Instance() => Current.Value;

    /// <summary>Hands an observer to the main thread; drops it once the game is ending.</summary>
    public static void Add(RunloopObserver observer) => Queue.Value.Add(observer);

    /// <summary>An observer that is pooled again after it ran; null once the game is ending.</summary>
    public static T? Create<T>() where T : RunloopObserver, new() => Queue.Value.Create<T>();

    /// <summary>Observers that are added meanwhile still run in the same frame.</summary>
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
