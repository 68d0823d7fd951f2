using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Shows and hides parts of an effect some time after it was switched on. Switched off, it leaves the effect whole again.
/// </summary>
public sealed class EffectChildDelay : Component
{
    /// <summary>Parts appear in real time, also while the battle is paused.</summary>
    public bool UnScaledTime;

    /// <summary>Seconds, one for each object of the same place in its list.</summary>
    public float[] delayOpenTime = [], delayCloseTime = [];

    public SceneObject[] delayOpenObject = [], delayCloseObject = [];

    protected override void OnEnabled()
    {
        foreach (var (part, delay) in delayOpenObject.Zip(delayOpenTime))
        {
            if (!part.Exists() || !part.Active)
                continue;
            part.Active = false; // its animators stand still with it
            StartRoutine(Switch(part, true, UnScaledTime ? Wait.RealSeconds(delay) : Yielders.GetWaitForSeconds(delay)));
        }
        foreach (var (part, delay) in delayCloseObject.Zip(delayCloseTime))
            StartRoutine(Switch(part, false, Yielders.GetWaitForSeconds(delay)));
    }

    protected override void OnDisabled()
    {
        StopAllRoutines();
        foreach (var part in delayOpenObject.Concat(delayCloseObject).Where(part => part.Exists()))
            part.Active = true;
    }

    internal static IEnumerator Switch(SceneObject part, bool isOn, Wait delay)
    {
        yield return delay;
        if (part.Exists())
            part.Active = isOn;
    }
}
