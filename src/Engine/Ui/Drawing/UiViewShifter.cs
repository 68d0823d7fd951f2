using System.Numerics;

namespace Engine;

/// <summary>
/// Shifts all screens of the interface in the opposite direction when its object in the scene moves, as a camera would. A
/// <see cref="ColorLookupEffect"/> on the object changes the colours of the whole image. Games name the object "Stage Camera".
/// </summary>
public sealed class UiViewShifter : Component
{
    private const float UnitsPerScreenHeight = 10f;

    private Vector3 initialPosition;

    /// <summary>
    /// Offset in pixels by which all screens are drawn shifted right (x) and down (y), because the component's object has moved.
    /// </summary>
    internal Vector2 Shift =>
        (Owner.Position - initialPosition).AsVector2() * new Vector2(-1f, 1f) * (Screen.Height / UnitsPerScreenHeight);

    protected internal override void OnCreate() => Owner.SurvivesSceneLoads = true;

    protected internal override void OnEnabled()
    {
        initialPosition = Owner.Position;
        Game.Current.Ui.ViewShifters.Add(this);
    }

    protected internal override void OnDisabled() => Game.Current.Ui.ViewShifters.Remove(this);
}
