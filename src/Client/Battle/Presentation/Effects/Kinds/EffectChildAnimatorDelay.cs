using Engine;

namespace GameHost;

/// <summary>Lets the animated parts of an effect appear one after another, from the moment it is switched on.</summary>
public sealed class EffectChildAnimatorDelay : Component
{
    private Animator[] animators = [];

    /// <summary>Seconds, one for each animator below it in their order. A part without one stays hidden.</summary>
    public float[] delayTime = [];

    protected override void OnCreate() => animators = [.. Owner.GetBelow<Animator>().Where(animator => animator.Owner != Owner)];

    protected override void OnEnabled()
    {
        for (var i = 0; i < animators.Length; i++)
        {
            var part = animators[i].Owner;
            part.Active = false;
            if (i < delayTime.Length)
                StartRoutine(EffectChildDelay.Switch(part, true, Yielders.GetWaitForSeconds(delayTime[i])));
        }
    }

    protected override void OnDisabled() => StopAllRoutines();
}
