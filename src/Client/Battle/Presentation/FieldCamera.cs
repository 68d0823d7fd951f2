using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Looks north over the battlefield. One finger drags the ground, two or the wheel bring it closer; a finger that landed on the
/// interface drags nothing. It runs on real time, so that a paused battle can be looked at.
/// </summary>
public sealed class FieldCamera : Component
{
    private const float Nearest = 24f;
    private const float Farthest = 125f;
    private const float ZoomPerPixel = 0.997f;

    /// <summary>From farther away the field would lie in mist.</summary>
    private const float FarthestStep = 150f;

    // The closer it comes, the more it looks into the soldiers' faces.
    private const float NearPitch = 24f;
    private const float FarPitch = 46f;

    // The share of the way that it glides in a second, were it to keep its speed.
    private const float Brisk = 10f;
    private const float Calm = 1.6f;

    private static readonly Vector3 Reach = new(55f, 0f, 35f);

    private Camera camera = null!;
    private View shown = new(Vector3.Zero, Farthest);
    private View wanted = new(Vector3.Zero, Farthest);
    private float pace;
    private float stepBack = 1f;
    private bool isDragging;

    /// <summary>The player has moved it since <see cref="JumpTo"/>; it then glides nowhere by itself.</summary>
    public bool IsSteered { get; private set; }

    public void JumpTo(Vector3 target, float distance)
    {
        IsSteered = false;
        Show(wanted = View.Within(target, distance));
    }

    public void GlideTo(Vector3 target, float distance)
    {
        if (!IsSteered)
            (wanted, pace) = (View.Within(target, distance), Calm);
    }

    /// <summary>The point of the ground under a point of the interface.</summary>
    public Vector3 GroundAt(Vector2 point)
    {
        var pixel = point * Game.Current.Ui.ContentScale;
        return GroundUnder(new Vector2(pixel.X, Screen.Height - pixel.Y));
    }

    /// <summary>Where a point of the field lies in the interface; null when it is behind the camera.</summary>
    public Vector2? InInterface(Vector3 point) => camera.ToScreen(point) is { } pixel ? Game.Current.Ui.FromScreen(pixel) : null;

    protected override void OnCreate() => camera = Owner.Get<Camera>()!;

    protected override void OnFrame()
    {
        FitWindow();
        if (Input.Touches is [var finger])
            Drag(finger);
        else if (Input.Touches is [.., var one, var other])
            Zoom(one, other);
        if (!shown.IsNear(wanted))
            Show(shown.Towards(wanted, 1f - MathF.Exp(-pace * Time.RealDelta)));
    }

    /// <summary>Steps back where a window is so narrow that the lens cannot open far enough to show both armies.</summary>
    private void FitWindow()
    {
        var aspect = (float)Math.Max(1, Screen.Width) / Math.Max(1, Screen.Height);
        var needed = MathF.Max(1f, camera.Projection(aspect).M11 / camera.Projection(camera.FullAspect).M11);
        if (needed == stepBack)
            return;
        stepBack = needed;
        Show(shown);
    }

    private void Drag(Touch finger)
    {
        if (finger.Phase == TouchPhase.Began)
            isDragging = Game.Current.Ui.UnderScreen(finger.Position) is null;
        if (!isDragging || finger.Phase != TouchPhase.Moved)
            return;
        IsSteered = true;
        var moved = GroundUnder(finger.Position - finger.Movement) - GroundUnder(finger.Position);
        Show(wanted = View.Within(shown.Target + moved, shown.Distance));
    }

    private void Zoom(Touch one, Touch other)
    {
        var now = Vector2.Distance(one.Position, other.Position);
        var before = Vector2.Distance(one.Position - one.Movement, other.Position - other.Movement);
        if (now == before || Game.Current.Ui.HasModal)
            return;
        var from = IsSteered ? wanted : shown;
        (wanted, pace, IsSteered) = (View.Within(from.Target, from.Distance * MathF.Pow(ZoomPerPixel, now - before)), Brisk, true);
    }

    private void Show(View view)
    {
        shown = view;
        Owner.EulerAngles = new Vector3(float.Lerp(NearPitch, FarPitch, (view.Distance - Nearest) / (Farthest - Nearest)), 0f, 0f);
        var distance = MathF.Min(view.Distance * stepBack, FarthestStep);
        Owner.Position = view.Target - Owner.Forward * distance + (Owner.Get<CameraShake>()?.Aside ?? Vector3.Zero);
    }

    /// <summary>Above the horizon it answers with a point far away.</summary>
    private Vector3 GroundUnder(Vector2 pixel)
    {
        var sight = camera.RayThrough(pixel);
        var downwards = sight.Direction with { Y = MathF.Min(sight.Direction.Y, -0.1f) };
        return SlgMathUtil.ProbeGround(sight with { Direction = downwards }, SlgMathUtil.Ground) with { Y = 0f };
    }

    private readonly record struct View(Vector3 Target, float Distance)
    {
        public static View Within(Vector3 target, float distance) =>
            new(Vector3.Clamp(target, -Reach, Reach), Math.Clamp(distance, Nearest, Farthest));

        public bool IsNear(View other) => Vector3.Distance(Target, other.Target) + Math.Abs(Distance - other.Distance) < 0.02f;

        public View Towards(View other, float share) =>
            new(Vector3.Lerp(Target, other.Target, share), float.Lerp(Distance, other.Distance, share));
    }
}
