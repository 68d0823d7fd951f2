using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Looks north over the battlefield. One finger drags the ground, two or the wheel bring it closer; a finger that landed on the
/// interface drags nothing. It runs on real time, so that a paused battle can be looked at.
/// </summary>
public sealed partial class FieldCamera : Component
{
    private const float ZoomPerPixel = 0.997f;

    /// <summary>Tangent of half the angle that the lens sees from corner to corner. So windows of all shapes show as much.</summary>
    private const float HalfDiagonal = 0.663f;

    // How quickly the camera moves to what it should show, per second: for the player, to the victors, and back from and closer to a fight.
    private const float FastGlideRate = 20f;
    private const float Quick = 4f;
    private const float Alert = 3f;
    private const float SlowGlideRate = 2.2f;

    private Camera camera = null!;
    private FieldView currentView = new(Vector3.Zero, FieldView.Farthest);
    private FieldView targetView = new(Vector3.Zero, FieldView.Farthest);
    private FieldView speed;
    private float glideRate;
    private (int Width, int Height) window;
    private bool isDragging;

    /// <summary>The player has moved the camera, which then goes nowhere by itself until the deployment or the fight begins.</summary>
    public bool IsSteered { get; private set; }

    public void JumpTo(Vector3 target, float distance)
    {
        IsSteered = false;
        JumpTo(new FieldView(target, distance));
    }

    /// <summary>The point of the ground under a point of the interface.</summary>
    public Vector3 GroundAt(Vector2 point)
    {
        var pixel = point * Game.Current.Ui.ContentScale;
        return GroundUnder(new Vector2(pixel.X, Screen.Height - pixel.Y));
    }

    /// <summary>Where a point of the field lies in the interface; null when it is behind the camera.</summary>
    public Vector2? InInterface(Vector3 point) => camera.ToScreen(point) is { } pixel ? Game.Current.Ui.FromScreen(pixel) : null;

    protected override void OnCreate()
    {
        camera = Owner.Get<Camera>()!;
        FitLens();
    }

    protected override void OnFrame()
    {
        if (Input.Touches is [var finger])
            Drag(finger);
        else if (Input.Touches is [.., var one, var other])
            Zoom(one, other);
        var isResized = FitLens();
        if (!IsSteered)
            Compose(jumps: isResized);
        if (!currentView.IsNear(targetView))
            Show(currentView.Follow(targetView, ref speed, glideRate, Time.RealDelta));
    }

    /// <summary>Whether the window has another size than before.</summary>
    private bool FitLens()
    {
        if (window == (Screen.Width, Screen.Height))
            return false;
        window = (Screen.Width, Screen.Height);
        var aspect = (float)Screen.Width / Screen.Height;
        camera.FieldOfView = 2f * MathF.Atan(HalfDiagonal / MathF.Sqrt(1f + aspect * aspect)) * EulerRotation.ToDegrees;
        Show(currentView);
        return true;
    }

    private void Drag(Touch finger)
    {
        if (finger.Phase == TouchPhase.Began)
            isDragging = Game.Current.Ui.UnderScreen(finger.Position) is null;
        if (!isDragging || finger.Phase != TouchPhase.Moved)
            return;
        IsSteered = true;
        var moved = GroundUnder(finger.Position - finger.Movement) - GroundUnder(finger.Position);
        JumpTo(currentView with { Target = currentView.Target + moved });
    }

    private void Zoom(Touch one, Touch other)
    {
        var now = Vector2.Distance(one.Position, other.Position);
        var before = Vector2.Distance(one.Position - one.Movement, other.Position - other.Movement);
        if (now == before || Game.Current.Ui.HasModal)
            return;
        var view = IsSteered ? targetView : currentView;
        targetView = (view with { Distance = view.Distance * MathF.Pow(ZoomPerPixel, now - before) }).Allowed();
        (glideRate, IsSteered) = (FastGlideRate, true);
    }

    private void JumpTo(FieldView view)
    {
        (targetView, speed) = (view.Allowed(), default);
        Show(targetView);
    }

    private void Show(FieldView view)
    {
        currentView = view;
        Owner.EulerAngles = new Vector3(view.Pitch(camera.FieldOfView), 0f, 0f);
        Owner.Position = view.Target - Owner.Forward * view.Distance + (Owner.Get<CameraShake>()?.ShakeOffset ?? Vector3.Zero);
    }

    /// <summary>Above the horizon it answers with a point far away.</summary>
    private Vector3 GroundUnder(Vector2 pixel)
    {
        var sight = camera.RayThrough(pixel);
        var downwards = sight.Direction with { Y = MathF.Min(sight.Direction.Y, -0.1f) };
        return SlgMathUtil.ProbeGround(sight with { Direction = downwards }, SlgMathUtil.Ground) with { Y = 0f };
    }
}
