using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Shows and hides parts of an effect with a delay after this component is enabled. When it is disabled, all parts become visible again.
/// </summary>
public sealed class EffectChildDelay : Component
{
    /// <summary>Parts appear in real time, even while the battle is paused.</summary>
    public bool UnScaledTime;

    /// <summary>Delays in seconds, each for the object at the same index.</summary>
    public float[] delayOpenTime = [], delayCloseTime = [];

    public SceneObject[] delayOpenObject = [], delayCloseObject = [];

    protected override void OnEnabled()
    {
        foreach (var (part, delay) in delayOpenObject.Zip(delayOpenTime))
        {
            if (!part.Exists() || !part.Active)
                continue;
            part.Active = false; // this also stops its animators
            StartRoutine(SetActiveAfter(part, true, UnScaledTime ? Wait.RealSeconds(delay) : Yielders.GetWaitForSeconds(delay)));
        }
        foreach (var (part, delay) in delayCloseObject.Zip(delayCloseTime))
            StartRoutine(SetActiveAfter(part, false, Yielders.GetWaitForSeconds(delay)));
    }

    protected override void OnDisabled()
    {
        StopAllRoutines();
        foreach (var part in delayOpenObject.Concat(delayCloseObject).Where(part => part.Exists()))
            part.Active = true;
    }

    /// <summary>Activates a part of an effect after a delay, or deactivates it if <paramref name="isOn"/> is false.</summary>
    internal static IEnumerator SetActiveAfter(SceneObject part, bool isOn, Wait delay)
    {
        yield return delay;
        if (part.Exists())
            part.Active = isOn;
    }
}
