using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The ground under a finger. The finger moves nothing itself: it gives the ground a speed, which dies away from frame to frame.
/// Who holds the drag moves his camera by <see cref="Glide"/>.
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

    /// <summary>The fingers on the ground, each where it was seen last.</summary>
    public IReadOnlyDictionary<int, Vector2> Fingers => fingers;

    public bool IsMoving => speed != Vector2.Zero;

    /// <summary>How far the ground has glided since the last finger landed.</summary>
    public float Travelled { get; private set; }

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
        Travelled = 0f;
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
        var (present, wanted, change) = (speed.Length(), step.Length() / Time.Delta, acceleration * Time.Delta);
        speed = WithLength(step, MathF.Min(wanted, wanted > present ? present + change : present - change));
    }

    /// <summary>False for a finger that was not on the ground.</summary>
    public bool End(int finger) => fingers.Remove(finger);

    /// <summary>
    /// Slows down by one frame, and gives the way (x, z) by which the ground follows the finger for a camera that looks along
    /// <paramref name="forward"/>. Null at rest.
    /// </summary>
    public Vector2? Glide(Vector3 forward)
    {
        speed = WithLength(speed, speed.Length() - attenuation * Time.Delta);
        if (!IsMoving)
            return null;
        var ahead = WithLength(forward.OnGround(), 1f);
        var way = (new Vector2(-ahead.Y, ahead.X) * speed.X - ahead * speed.Y) * Time.Delta;
        Travelled += way.Length();
        return way;
    }

    private static Vector2 WithLength(Vector2 direction, float length) =>
        length > 0f && direction != Vector2.Zero ? Vector2.Normalize(direction) * length : Vector2.Zero;
}
