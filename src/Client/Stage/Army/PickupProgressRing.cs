using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The ring that fills around a gift before the army takes it. Without its template, gifts are taken at once.</summary>
internal sealed class PickupProgressRing(SceneObject? ring)
{
    /// <summary>Name of the ring's child object that has the animator, and of the animator state in which the ring fills.</summary>
    private const string FillAnimation = "FX_UI_Progressring";

    private const string Idle = "Idle";

    private readonly Animator? animator = ring?.Child(FillAnimation)?.Get<Animator>();
    private long startedInStep;

    public SceneObject? Object => ring;

    public bool IsMissing => animator is null;

    /// <summary>Whether the ring was started and has not been hidden since.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>
    /// Whether the ring is still filling. Also true in the fixed step in which it was started,
    /// because its animator only reacts in the next step.
    /// </summary>
    public bool IsFilling => IsPlaying && (animator!.CurrentState == FillAnimation || Time.Steps == startedInStep);

    /// <summary>Starts filling the ring at this position. Returns false, and does nothing, while its animator is not idle.</summary>
    public bool TryStart(Vector3 position, float size)
    {
        if (animator?.CurrentState != Idle)
            return false;
        (ring!.Position, ring.LocalScale) = (position, new Vector3(size));
        animator.SetBool(Idle, false);
        animator.SetTrigger("click");
        (IsPlaying, startedInStep) = (true, Time.Steps);
        return true;
    }

    public void Hide()
    {
        ring?.Position = Vector3.Zero;
        animator?.SetTrigger(Idle);
        IsPlaying = false;
    }
}
