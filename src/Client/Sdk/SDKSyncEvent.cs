using Engine;
using GameHost;

namespace Vrk;

/// <summary>
/// An answer of the platform's library on its way to the main thread. The library calls back on threads of its own;
/// nothing is done there but to copy the arguments and to post this.
/// </summary>
internal sealed class SDKSyncEvent(string name, Action answer) : RunloopObserver
{
    /// <summary>Runs <paramref name="answer"/> in the next frame. A failure in it is logged under <paramref name="name"/>.</summary>
    public static void Post(string name, Action answer) => Runloop.Add(new SDKSyncEvent(name, answer));

    public override void Operate()
    {
        try
        {
            answer();
        }
        catch (Exception exception)
        {
            Log.Warning($"{name}: {exception}");
        }
    }
}
