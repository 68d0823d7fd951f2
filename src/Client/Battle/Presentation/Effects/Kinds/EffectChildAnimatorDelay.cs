using Engine;

namespace GameHost;

/// <summary>Shows the animated parts of an effect in sequence, starting when this component is enabled.</summary>
public sealed class EffectChildAnimatorDelay : Component
{
    private Animator[] animators = [];

    /// <summary>Delays in seconds, in the order of the animators below this object. Parts without a delay stay hidden.</summary>
    public float[] delayTime = [];

    protected override void OnCreate() => animators = [.. Owner.GetInSubtree<Animator>().Where(animator => animator.Owner != Owner)];

    protected override void OnEnabled()
    {
        for (var i = 0; i < animators.Length; i++)
        {
            var part = animators[i].Owner;
            part.Active = false;
            if (i < delayTime.Length)
                StartRoutine(EffectChildDelay.SetActiveAfter(part, true, Yielders.GetWaitForSeconds(delayTime[i])));
        }
    }

    protected override void OnDisabled() => StopAllRoutines();
}
