using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Camera above the battlefield, facing north. Dragging with one finger moves it over the ground; two fingers or the wheel zoom. A drag
/// that starts on the interface is ignored. Until then the camera follows the battle automatically, and it does so again when the view that
/// the player has chosen no longer shows what he was looking at. Runs on real time, and therefore also in a paused battle.
/// </summary>
public sealed partial class FieldCamera : Component
{
    private const float ZoomPerPixel = 0.997f;

    /// <summary>
    /// Defines the camera's field of view: the tangent of half the angle between opposite corners of the image. Windows of all shapes use
    /// the same value, and therefore show equally much.
    /// </summary>
    private const float HalfDiagonal = 0.663f;

    /// <summary>Rate at which the camera approaches its target pose after the player's input, per second.</summary>
    private const float InputGlideRate = 20f;

    /// <summary>Rate at which the camera moves by itself, per second: sideways, away from the field, and to the winners.</summary>
    private const float GlideRate = 4f;

    /// <summary>Rate at which the camera moves closer to the fighting armies, per second.</summary>
    private const float ApproachGlideRate = 2.2f;

    /// <summary>Seconds for which the player's view must have lost its soldiers before the camera returns.</summary>
    private const float MaxSecondsLost = 3f;

    /// <summary>
    /// Maximum seconds that a frame counts towards <see cref="MaxSecondsLost"/>: the player sees a long one as a single image.
    /// </summary>
    private const float MaxFrameSeconds = 0.1f;

    /// <summary>The player has zoomed in if the distance of his view is below this fraction of the distance before.</summary>
    private const float MaxZoomedInFraction = 0.8f;

    private readonly PlayerViewMemory playerView = new();
    private Camera camera = null!;
    private BattlefieldCameraPose currentPose = new(Vector3.Zero, BattlefieldCameraPose.MaxDistance);
    private BattlefieldCameraPose targetPose = new(Vector3.Zero, BattlefieldCameraPose.MaxDistance);
    private BattlefieldCameraPose speed;
    private float glideRate;
    private (int Width, int Height) window;
    private Vector2? pressedAt;
    private bool isDragging;
    private bool isPlayerViewNew;

    /// <summary>Seconds since the player's view last had a reason to stay.</summary>
    private float secondsLost;

    /// <summary>Distance of the camera when the player began to move it.</summary>
    private float distanceBeforePlayer;

    /// <summary>
    /// Whether the camera shows a view that the player has chosen. During a fight it returns to the automatic view when that view has lost
    /// its soldiers or, unless the player has zoomed in, most of either army; and always for the next wave and the winners.
    /// </summary>
    public bool IsMovedByPlayer { get; private set; }

    /// <summary>
    /// Set while the player has selected a skill. While he aims at a soldier, or anywhere on the field with most of each army in view, the
    /// camera stands still. Otherwise it returns to the automatic view.
    /// </summary>
    public bool IsHeld
    {
        get;
        set
        {
            if (value && !field)
            {
                if (!IsMovedByPlayer)
                    (targetPose, glideRate) = (currentPose, InputGlideRate);
                secondsLost = 0f;
            }
            field = value;
        }
    }

    private bool StaysInPlayerView => (IsMovedByPlayer || IsHeld) && secondsLost < MaxSecondsLost;

    /// <summary>Whether the camera may return by itself: the fight goes on, and the player touches nothing.</summary>
    private bool MayReturn => Input.Touches.Count == 0 && fight is { IsFighting: true, Pause: false } && !fight.GetSkip();

    public void JumpTo(Vector3 target, float distance)
    {
        IsMovedByPlayer = false;
        automaticPose = new BattlefieldCameraPose(target, distance).Clamped();
        JumpTo(automaticPose);
    }

    /// <summary>Converts interface coordinates to the point on the ground that is visible there.</summary>
    public Vector3 GroundAt(Vector2 point)
    {
        var pixel = point * Game.Current.Ui.ContentScale;
        return GroundUnder(new Vector2(pixel.X, Screen.Height - pixel.Y));
    }

    /// <summary>Converts a point of the field to interface coordinates. Null when the point is behind the camera.</summary>
    public Vector2? ToInterface(Vector3 point) => camera.ToScreen(point) is { } pixel ? Game.Current.Ui.FromScreen(pixel) : null;

    protected override void OnCreate()
    {
        camera = Owner.Get<Camera>()!;
        FitLens();
    }

    protected override void OnFrame()
    {
        if (!camera.Enabled)
            pressedAt = null; // During a cut-scene the player does not see what he would move.
        else if (Input.Touches is [var finger])
            Drag(finger);
        else if (Input.Touches is [.., var one, var other])
            Zoom(one, other);
        var isResized = FitLens();
        isPlayerViewNew |= isResized;
        secondsLost += MathF.Min(Time.RealDelta, MaxFrameSeconds);
        UpdateAutomaticView(jumps: isResized);
        if (!currentPose.IsNear(targetPose))
            Show(currentPose.SmoothDamp(targetPose, ref speed, glideRate, Time.RealDelta));
    }

    /// <summary>Adapts the camera's field of view if the size of the window has changed. Returns whether it has.</summary>
    private bool FitLens()
    {
        if (window == (Screen.Width, Screen.Height))
            return false;
        window = (Screen.Width, Screen.Height);
        var aspect = (float)Screen.Width / Screen.Height;
        camera.FieldOfView = 2f * MathF.Atan(HalfDiagonal / MathF.Sqrt(1f + aspect * aspect)) * RotationMath.ToDegrees;
        Show(currentPose);
        return true;
    }

    private void Drag(Touch finger)
    {
        if (finger.Phase == TouchPhase.Began)
        {
            pressedAt = Game.Current.Ui.HitTestScreen(finger.Position) is null ? finger.Position : null;
            isDragging = false;
        }
        if (finger.Phase != TouchPhase.Moved || pressedAt is not { } start)
            return;
        isDragging |= Vector2.Distance(start, finger.Position) >= UiTouch.DragStart * Game.Current.Ui.ContentScale;
        if (!isDragging)
            return;
        BeginPlayerView();
        var moved = GroundUnder(finger.Position - finger.Movement) - GroundUnder(finger.Position);
        JumpTo(currentPose with { Target = currentPose.Target + moved });
    }

    private void Zoom(Touch one, Touch other)
    {
        var now = Vector2.Distance(one.Position, other.Position);
        var before = Vector2.Distance(one.Position - one.Movement, other.Position - other.Movement);
        if (now == before || Game.Current.Ui.HasModal)
            return;
        var pose = IsMovedByPlayer ? targetPose : currentPose;
        targetPose = (pose with { Distance = pose.Distance * MathF.Pow(ZoomPerPixel, now - before) }).Clamped();
        glideRate = InputGlideRate;
        BeginPlayerView();
    }

    private void BeginPlayerView()
    {
        if (!IsMovedByPlayer)
            distanceBeforePlayer = currentPose.Distance;
        IsMovedByPlayer = true;
        isPlayerViewNew = true;
        secondsLost = 0f;
    }

    private void ReturnWhenViewIsLost()
    {
        if (isPlayerViewNew && Input.Touches.Count == 0 && currentPose.IsNear(targetPose))
        {
            isPlayerViewNew = false;
            playerView.Remember(camera, soldiers);
        }
        // The seconds count anew after each touch, so that the player can watch the skill that he has just cast.
        if (IsAimingAtFight() || (StaysInPlayerView && (!MayReturn || IsPlayerViewUseful())))
            secondsLost = 0f;
        IsMovedByPlayer &= StaysInPlayerView;
    }

    private bool IsAimingAtFight()
    {
        // While the pointer is on a control or outside the window, the marker is hidden.
        var isAiming = IsHeld && fight is { IsFighting: true } && fight.GetGoal(CampIds.Self) is { Active: true };
        return isAiming && (PlayerViewMemory.ShowsAny(camera, fight!.HighlightedSoldiers) || PlayerViewMemory.ShowsMost(camera, soldiers));
    }

    private bool IsPlayerViewUseful()
    {
        var isZoomedIn = targetPose.Distance < distanceBeforePlayer * MaxZoomedInFraction;
        return IsMovedByPlayer && playerView.IsStillShown(camera) && (isZoomedIn || PlayerViewMemory.ShowsMost(camera, soldiers));
    }

    private void JumpTo(BattlefieldCameraPose pose)
    {
        (targetPose, speed) = (pose.Clamped(), default);
        Show(targetPose);
    }

    private void Show(BattlefieldCameraPose pose)
    {
        currentPose = pose;
        Owner.EulerAngles = new Vector3(pose.Pitch(camera.FieldOfView), 0f, 0f);
        Owner.Position = pose.Target - Owner.Forward * pose.Distance + (Owner.Get<CameraShake>()?.ShakeOffset ?? Vector3.Zero);
    }

    /// <summary>
    /// Returns the point on the ground that is visible at a pixel of the window. Above the horizon this is a point far away.
    /// </summary>
    private Vector3 GroundUnder(Vector2 pixel)
    {
        var sight = camera.RayThrough(pixel);
        var downwards = sight.Direction with { Y = MathF.Min(sight.Direction.Y, -0.1f) };
        return SlgMathUtil.ProbeGround(sight with { Direction = downwards }, SlgMathUtil.Ground) with { Y = 0f };
    }
}
