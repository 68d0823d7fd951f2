using System.Numerics;

namespace Engine;

/// <summary>
/// Displays the object's rotation with a short lag behind the fixed steps, which hides quick jitter. Purely visual, like
/// <see cref="TransformInterpolation"/>: the true rotation is restored after drawing.
/// </summary>
public sealed class VisualRotationSmoothing : Component
{
    private Quaternion trueRotation;
    private Quaternion smoothedRotation;
    private Vector3? lastPosition;

    /// <summary>
    /// Strength of the smoothing: seconds of game time in which the displayed rotation makes up about two thirds of a sudden turn.
    /// </summary>
    public float TimeConstant { get; set; } = 0.1f;

    internal void Show()
    {
        var position = Owner.LocalPosition;
        trueRotation = Owner.LocalRotation;
        var wasPut = lastPosition is not { } last || Vector3.Distance(last, position) > TransformInterpolation.TeleportDistance;
        smoothedRotation = wasPut
            ? trueRotation
            : Quaternion.Lerp(smoothedRotation, trueRotation, 1f - MathF.Exp(-Time.Delta / TimeConstant));
        (lastPosition, Owner.LocalRotation) = (position, smoothedRotation);
    }

    internal void RestoreRotation()
    {
        if (Owner.LocalRotation == smoothedRotation)
            Owner.LocalRotation = trueRotation;
    }

    protected internal override void OnEnabled() => Game.Current.Interpolation.SmoothedRotations.Add(this);

    protected internal override void OnDisabled()
    {
        Game.Current.Interpolation.SmoothedRotations.RemoveReference(this);
        lastPosition = null;
    }
}
