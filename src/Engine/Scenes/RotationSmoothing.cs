using System.Numerics;

namespace Engine;

/// <summary>
/// Shows its object turning a little behind what the fixed steps do, so that quick small turns to and fro are not seen.
/// Like <see cref="TransformInterpolation"/> it is only for the eye: the true rotation is put back after the drawing.
/// </summary>
public sealed class RotationSmoothing : Component
{
    private Quaternion trueRotation;
    private Quaternion smoothedRotation;
    private Vector3? lastPosition;

    /// <summary>Seconds of game time in which about two thirds of a sudden turn are shown.</summary>
    public float TimeConstant { get; set; } = 0.1f;

    internal void Show()
    {
        var position = Owner.LocalPosition;
        trueRotation = Owner.LocalRotation;
        var wasPut = lastPosition is not { } last || Vector3.Distance(last, position) > TransformInterpolation.TeleportDistance;
        smoothedRotation = wasPut ? trueRotation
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
