using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Pans the main camera when a part of the interface that has no name is pressed for a while and then dragged.</summary>
public sealed class ControlCamera : Component
{
    private const float LongTimeMax = 1f;

    /// <summary>A pointer that moves more than this while it should be held still ends the press.</summary>
    private const float HoldTolerance = 0.1f;
    private const float PanPerAxis = 0.3f;

    private bool isCameraLocked;
    private bool press;
    private float longTime;

    private bool MovesScreen => press && longTime >= LongTimeMax;

    public static float ClampAngle(float angle, float minAngle, float maxAgnle)
    {
        if (angle <= -360f)
            angle += 360f;
        if (angle >= 360f)
            angle -= 360f;
        return Math.Clamp(angle, minAngle, maxAgnle);
    }

    /// <summary>True switches the panning off.</summary>
    public void SetCase(bool iCase) => isCameraLocked = iCase;

    protected override void OnFrame()
    {
        if (isCameraLocked || Input.Pointer is not { } pointer || Game.Current.Ui.UnderScreen(pointer)?.Name.Trim() is not "")
            return;
        var (dx, dy) = (Input.Axis("Mouse X"), Input.Axis("Mouse Y"));
        if (Input.WasPressed(MouseButton.Left))
            (press, longTime) = (true, 0f);
        else if (!Input.IsHeld(MouseButton.Left))
            press = false;
        else if (MovesScreen && Camera.Main?.Owner is { } camera)
            camera.Position -= new Vector3(dx / 2f, dy, dx / 2f) * PanPerAxis;

        longTime += Time.Delta;
        if (!MovesScreen && MathF.Max(MathF.Abs(dx), MathF.Abs(dy)) > HoldTolerance)
            press = false;
    }
}
