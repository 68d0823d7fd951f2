using System.Numerics;
using Engine;

namespace GameHost;

// One finger drags the map or taps it; two fingers or the mouse wheel zoom.
public sealed partial class SlgTouchController
{
    /// <summary>A touch that has moved the camera by less than this distance counts as a tap.</summary>
    private const float MaxTapTravel = 0.2f;

    /// <summary>Number of pixels that a finger moves in a pinch to zoom from one limit to the other.</summary>
    private const float PixelsPerSizeRange = 1000f;

    private readonly InertialDrag drag = new();
    private Collider? pressedCollider;

    /// <summary>How fast the map adopts a finger's speed and how fast it loses it again, in screen widths per second².</summary>
    public float _dragAccelerateScreen = 5f, _dragAttenuationScreen = 0.5f;

    /// <summary>Name of the script event that carries a <see cref="SlgTouchInfo"/>.</summary>
    public static string ON_SLG_CLICK_EVENT { get; set; } = "ON_SLG_CLICK_EVENT";

    protected override void OnFrame()
    {
        RemoveLostFingers();
        for (var i = 0; i < Input.Touches.Count; i++)
            HandleDrag(Input.Touches[i]);
        if (drag.Advance(Owner.Forward) is not { } direction)
            return;
        SetCameraPosition(Owner.Position + new Vector3(direction.X, 0f, direction.Y));
        cameraMoveCall?.Invoke(this);
    }

    /// <summary>
    /// Stops tracking fingers that disappeared without an end event. They do not tap, and must not turn the next drag into a pinch.
    /// </summary>
    private void RemoveLostFingers()
    {
        if (drag.Fingers.Count == 0)
            return;
        foreach (var finger in drag.Fingers.Keys)
            if (!Input.Touches.Any(touch => touch.Finger == finger))
                drag.End(finger);
    }

    private void HandleDrag(Touch touch)
    {
        switch (touch.Phase)
        {
            case TouchPhase.Began when drag.Begin(camera, touch.Finger, touch.Position, _dragAccelerateScreen, _dragAttenuationScreen):
                pressedCollider = RaycastFrom(touch.Position)?.Collider ?? pressedCollider;
                break;
            case TouchPhase.Moved when drag.Fingers.Count > 1:
                Pinch(touch);
                break;
            case TouchPhase.Moved when !touch.IsWheel:
                drag.Move(touch.Finger, touch.Position);
                break;
            case TouchPhase.Ended when drag.End(touch.Finger) && !touch.IsWheel && drag.DistanceMoved < MaxTapTravel:
                Tap(touch.Position);
                break;
        }
    }

    private void Pinch(Touch touch)
    {
        if (!drag.Fingers.TryGetValue(touch.Finger, out var before))
            return;
        var centre = drag.Fingers.Values.Aggregate(static (sofar, next) => sofar == Vector2.Zero ? next : (sofar + next) / 2f);
        var closer = Vector2.Distance(before, centre) - Vector2.Distance(touch.Position, centre);
        SetCameraSize(camera.OrthographicSize + closer / PixelsPerSizeRange * (sizeLimit.Max - sizeLimit.Min));
        drag.Move(touch.Finger, touch.Position);
    }

    /// <summary>
    /// Handles a tap at this screen position: notifies the tapped object if it handles its own taps, or else the scripts. Ignored if the
    /// finger landed on another collider.
    /// </summary>
    private void Tap(Vector2 position)
    {
        if (RaycastFrom(position) is not { } hit)
            return;
        var wasPressed = hit.Collider == pressedCollider;
        pressedCollider = null;
        if (!wasPressed)
            return;
        if (hit.Object.Name == SlgCollisionBehaviour.BoxName)
            hit.Object.Parent?.Get<SlgCollisionBehaviour>()?.OnClickEvent();
        else
            GameToScreenEventSender.Raise(ON_SLG_CLICK_EVENT, Describe(hit));
    }

    private SlgTouchInfo Describe(RayHit hit) => new()
    {
        collisionScreenPos = SlgMathUtil.World2UiObjPoint(camera, hit.Point, null),
        collisionWorldPos = hit.Object.Position,
        touchPoint = hit.Point,
        collisionName = hit.Object.Name,
    };

    private RayHit? RaycastFrom(Vector2 position) =>
        Game.Current.Physics.Cast(camera.RayThrough(position), float.PositiveInfinity, layerMask: -1, out var hit) ? hit : null;
}
