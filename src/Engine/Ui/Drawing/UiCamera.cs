using System.Numerics;

namespace Engine;

/// <summary>
/// Stands for the camera that looks at the screens: when its object is moved from where it began, they move against it, and a
/// <see cref="ColorLookup"/> beside it colours the whole picture. Games call its object "Stage Camera".
/// </summary>
public sealed class UiCamera : Component
{
    private const float UnitsPerScreenHeight = 10f;

    private Vector3 home;

    /// <summary>In screen pixels, y down.</summary>
    internal Vector2 Shift => (Owner.Position - home).AsVector2() * new Vector2(-1f, 1f) * (Screen.Height / UnitsPerScreenHeight);

    protected internal override void OnCreate() => Owner.SurvivesSceneLoads = true;

    protected internal override void OnEnabled() => (Game.Current.Ui.Camera, home) = (this, Owner.Position);

    protected internal override void OnDisabled()
    {
        if (Game.Current.Ui.Camera == this)
            Game.Current.Ui.Camera = null;
    }
}
