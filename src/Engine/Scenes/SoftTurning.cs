using System.Numerics;

namespace Engine;

/// <summary>
/// Shows its object turning a little behind what the fixed steps do, so that quick small turns to and fro are not seen.
/// Like <see cref="Inbetweens"/> it is only for the eye: the true rotation is put back after the drawing.
/// </summary>
public sealed class SoftTurning : Component
{
    private Quaternion real;
    private Quaternion shown;
    private Vector3? lastPlace;

    /// <summary>Seconds of game time in which about two thirds of a sudden turn are shown.</summary>
    public float Lag { get; set; } = 0.1f;

    internal void Show()
    {
        var place = Owner.LocalPosition;
        real = Owner.LocalRotation;
        var wasPut = lastPlace is not { } last || Vector3.Distance(last, place) > Inbetweens.LongestStride;
        shown = wasPut ? real : Quaternion.Lerp(shown, real, 1f - MathF.Exp(-Time.Delta / Lag));
        (lastPlace, Owner.LocalRotation) = (place, shown);
    }

    internal void PutBack()
    {
        if (Owner.LocalRotation == shown)
            Owner.LocalRotation = real;
    }

    protected internal override void OnEnabled() => Game.Current.Inbetweens.Turning.Add(this);

    protected internal override void OnDisabled()
    {
        Game.Current.Inbetweens.Turning.RemoveSame(this);
        lastPlace = null;
    }
}
