using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Pans the main camera when an unnamed part of the interface is pressed for a while and then dragged.</summary>
public sealed class ControlCamera : Component
{
    private const float LongPressSeconds = 1f;

    /// <summary>
    /// Maximum mouse movement in a frame while the button is pressed, as <see cref="Input.Axis"/> returns it (2 pixels). A larger movement
    /// ends the press, unless it already counts as a long press.
    /// </summary>
    private const float HoldTolerance = 0.1f;
    private const float PanPerAxis = 0.3f;

    private bool isCameraLocked;
    private bool press;
    private float pressSeconds;

    private bool MovesScreen => press && pressSeconds >= LongPressSeconds;

    public static float ClampAngle(float angle, float minAngle, float maxAgnle)
    {
        if (angle <= -360f)
            angle += 360f;
        if (angle >= 360f)
            angle -= 360f;
        return Math.Clamp(angle, minAngle, maxAgnle);
    }

    /// <summary>True disables panning.</summary>
    public void SetCase(bool iCase) => isCameraLocked = iCase;

    protected override void OnFrame()
    {
        if (isCameraLocked || Input.Pointer is not { } pointer || Game.Current.Ui.HitTestScreen(pointer)?.Name.Trim() is not "")
            return;
        var (dx, dy) = (Input.Axis("Mouse X"), Input.Axis("Mouse Y"));
        if (Input.WasPressed(MouseButton.Left))
            (press, pressSeconds) = (true, 0f);
        else if (!Input.IsHeld(MouseButton.Left))
            press = false;
        else if (MovesScreen && Camera.Main?.Owner is { } camera)
            camera.Position -= new Vector3(dx / 2f, dy, dx / 2f) * PanPerAxis;

        pressSeconds += Time.Delta;
        if (!MovesScreen && MathF.Max(MathF.Abs(dx), MathF.Abs(dy)) > HoldTolerance)
            press = false;
    }
}
