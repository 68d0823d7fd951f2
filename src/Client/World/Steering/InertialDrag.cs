using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The ground under a finger. It hangs on a single finger, and takes up speed from it; once the finger has lifted, the ground glides
/// on with that speed, which dies away from frame to frame. Who holds the drag moves his camera by <see cref="Advance"/>.
/// </summary>
internal sealed class InertialDrag
{
    /// <summary>The one part of the interface through which the ground can be touched.</summary>
    private const string TouchPanel = "Panel_Touch";

    private readonly Dictionary<int, Vector2> fingers = [];
    private Vector2 groundPerPixel;
    private float acceleration;
    private float attenuation;

    /// <summary>Ground per second, across the screen and up it.</summary>
    private Vector2 speed;

    /// <summary>Ground that the finger has drawn along since the last <see cref="Advance"/>.</summary>
    private Vector2 draggedGround;

    /// <summary>The fingers on the ground, each where it was seen last.</summary>
    public IReadOnlyDictionary<int, Vector2> Fingers => fingers;

    public bool IsMoving => speed != Vector2.Zero || draggedGround != Vector2.Zero;

    /// <summary>How far the ground has gone since the last finger landed.</summary>
    public float DistanceMoved { get; private set; }

    /// <summary>False for a finger that landed on the interface; nothing that it does counts then.</summary>
    /// <param name="camera">What shows the ground.</param>
    /// <param name="finger">Its number.</param>
    /// <param name="position">Screen pixels from the lower left.</param>
    /// <param name="accelerateScreen">How fast the ground takes up the finger's speed, in widths of the screen per second².</param>
    /// <param name="attenuationScreen">How fast it loses that speed.</param>
    public bool Begin(Camera camera, int finger, Vector2 position, float accelerateScreen, float attenuationScreen)
    {
        if (Game.Current.Ui.UnderScreen(position) is { Name: not TouchPanel })
            return false;
        DistanceMoved = 0f;
        groundPerPixel = camera.GroundPerPixel();
        var screen = camera.PixelArea.Width * groundPerPixel.Length();
        (acceleration, attenuation) = (screen * accelerateScreen, screen * attenuationScreen);
        fingers[finger] = position;
        return true;
    }

    /// <summary>A single finger drags; of several only the places are noted.</summary>
    public void Move(int finger, Vector2 position)
    {
        if (!fingers.TryGetValue(finger, out var before))
            return;
        fingers[finger] = position;
        if (fingers.Count > 1 || Time.Delta == 0f)
            return;
        var step = groundPerPixel * (position - before);
        draggedGround += step;
        var (present, wanted, change) = (speed.Length(), step.Length() / Time.Delta, acceleration * Time.Delta);
        speed = WithLength(step, MathF.Min(wanted, wanted > present ? present + change : present - change));
    }

    /// <summary>False for a finger that was not on the ground.</summary>
    public bool End(int finger) => fingers.Remove(finger);

    /// <summary>
    /// The way (x, z) that a camera which looks along <paramref name="forward"/> goes in this frame, so that the ground follows the
    /// finger. Null at rest.
    /// </summary>
    public Vector2? Advance(Vector3 forward)
    {
        var step = ConsumeStep();
        if (step == Vector2.Zero)
            return null;
        var ahead = WithLength(forward.ToGround(), 1f);
        var direction = new Vector2(-ahead.Y, ahead.X) * step.X - ahead * step.Y;
        DistanceMoved += direction.Length();
        return direction;
    }

    /// <summary>A finger that rests on the ground stops it.</summary>
    private Vector2 ConsumeStep()
    {
        var step = draggedGround;
        draggedGround = Vector2.Zero;
        if (fingers.Count == 1)
        {
            speed = step == Vector2.Zero ? Vector2.Zero : speed;
            return step;
        }
        speed = WithLength(speed, speed.Length() - attenuation * Time.Delta);
        return speed * Time.Delta;
    }

    private static Vector2 WithLength(Vector2 direction, float length) =>
        length > 0f && direction != Vector2.Zero ? Vector2.Normalize(direction) * length : Vector2.Zero;
}
