using Engine;
using GameHost;

namespace Vrk;

/// <summary>
/// Transfers a callback of the platform's library to the main thread. The library calls back on its own threads, where the arguments are
/// only copied and this event is posted.
/// </summary>
internal sealed class SDKSyncEvent(string name, Action callback) : RunloopObserver
{
    /// <summary>Runs <paramref name="callback"/> in the next frame. Exceptions are logged with <paramref name="name"/>.</summary>
    public static void Post(string name, Action callback) => Runloop.Add(new SDKSyncEvent(name, callback));

    public override void Operate()
    {
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            Log.Warning($"{name}: {exception}");
        }
    }
}
