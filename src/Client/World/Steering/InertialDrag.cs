using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Drags the ground with a finger. The ground adopts the finger's speed, and keeps moving after the finger has lifted, slowing down from
/// frame to frame. Only a single finger drags. The owner moves its camera by the result of <see cref="Advance"/>.
/// </summary>
internal sealed class InertialDrag
{
    /// <summary>Name of the only part of the interface that lets touches through to the ground.</summary>
    private const string TouchPanel = "Panel_Touch";

    private readonly Dictionary<int, Vector2> fingers = [];
    private Vector2 unitsPerPixel;
    private float acceleration;
    private float deceleration;

    /// <summary>Ground units per second, horizontally and vertically on the screen.</summary>
    private Vector2 speed;

    /// <summary>
    /// Distance that the finger has dragged the ground since the last call of
    /// <see cref="Advance"/>, in ground units, horizontally and vertically on the screen.
    /// </summary>
    private Vector2 draggedGround;

    /// <summary>The last known screen position of each finger on the ground, by the finger's id.</summary>
    public IReadOnlyDictionary<int, Vector2> Fingers => fingers;

    public bool IsMoving => speed != Vector2.Zero || draggedGround != Vector2.Zero;

    /// <summary>Distance that the ground has moved since the last finger landed.</summary>
    public float DistanceMoved { get; private set; }

    /// <summary>Starts tracking a finger. Returns false if it landed on the interface, in which case it is ignored.</summary>
    /// <param name="camera">The camera that shows the ground.</param>
    /// <param name="finger">Identifies the finger.</param>
    /// <param name="position">In screen pixels from the lower left.</param>
    /// <param name="accelerateScreen">How fast the ground adopts the finger's speed, in screen widths per second².</param>
    /// <param name="attenuationScreen">How fast the ground loses that speed, in the same unit.</param>
    public bool Begin(Camera camera, int finger, Vector2 position, float accelerateScreen, float attenuationScreen)
    {
        if (Game.Current.Ui.HitTestScreen(position) is { Name: not TouchPanel })
            return false;
        DistanceMoved = 0f;
        unitsPerPixel = camera.GroundPerPixel();
        var screen = camera.PixelArea.Width * unitsPerPixel.Length();
        (acceleration, deceleration) = (screen * accelerateScreen, screen * attenuationScreen);
        fingers[finger] = position;
        return true;
    }

    /// <summary>Drags the ground if this is the only finger. With several fingers, only the position is recorded.</summary>
    public void Move(int finger, Vector2 position)
    {
        if (!fingers.TryGetValue(finger, out var before))
            return;
        fingers[finger] = position;
        if (fingers.Count > 1 || Time.Delta == 0f)
            return;
        var step = unitsPerPixel * (position - before);
        draggedGround += step;
        var present = speed.Length();
        var wanted = step.Length() / Time.Delta;
        var change = acceleration * Time.Delta;
        speed = WithLength(step, MathF.Min(wanted, wanted > present ? present + change : present - change));
    }

    /// <summary>Stops tracking a finger. Returns false if it was not on the ground.</summary>
    public bool End(int finger) => fingers.Remove(finger);

    /// <summary>
    /// Returns how far (x, z) a camera that looks along <paramref name="forward"/> must move in this frame, so that the ground follows the
    /// finger. Null when the ground does not move.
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

    /// <summary>
    /// Returns how far the ground moves in this frame, horizontally and vertically on the screen.
    /// It follows a single finger, and otherwise glides on and slows down. A finger that rests on the ground stops it.
    /// </summary>
    private Vector2 ConsumeStep()
    {
        var step = draggedGround;
        draggedGround = Vector2.Zero;
        if (fingers.Count == 1)
        {
            speed = step == Vector2.Zero ? Vector2.Zero : speed;
            return step;
        }
        speed = WithLength(speed, speed.Length() - deceleration * Time.Delta);
        return speed * Time.Delta;
    }

    private static Vector2 WithLength(Vector2 direction, float length) =>
        length > 0f && direction != Vector2.Zero ? Vector2.Normalize(direction) * length : Vector2.Zero;
}
