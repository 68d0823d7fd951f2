using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The ring that fills around a gift before the army takes it. Without its template gifts are taken at once.</summary>
internal sealed class PickupProgressRing(SceneObject? ring)
{
    /// <summary>The name of the child that moves, and of the state in which it fills.</summary>
    private const string FillAnimation = "FX_UI_Progressring";

    private const string Idle = "Idle";

    private readonly Animator? animator = ring?.Child(FillAnimation)?.Get<Animator>();
    private long startedInStep;

    public SceneObject? Object => ring;

    public bool IsMissing => animator is null;

    /// <summary>It was started, and not hidden since.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>An animator follows its trigger only in the next fixed step, which may be frames away.</summary>
    public bool IsFilling => IsPlaying && (animator!.CurrentState == FillAnimation || Time.Steps == startedInStep);

    /// <summary>False while it has not come to rest.</summary>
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
