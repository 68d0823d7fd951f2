using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Calls back at the end of each frame while the game's resources are being loaded.</summary>
public sealed class ClientResPoolBehaviour : Component
{
    public bool IsLoading { get; set; }

    /// <summary>
    /// Calls <paramref name="callback"/> at the end of each frame, and once more after <see cref="IsLoading"/> has been cleared.
    /// </summary>
    public void ShowLoadingUI(Action callback)
    {
        IsLoading = true;
        StartRoutine(TrackProgress(callback));
    }

    public void DelayAction(Action? callback, float delay) => StartRoutine(Yielders.RunAfterDelay(delay, callback));

    private IEnumerator TrackProgress(Action callback)
    {
        for (var continues = true; continues;)
        {
            yield return Yielders.EndOfFrame;
            continues = IsLoading;
            callback();
        }
    }
}
