using System.Numerics;
using Engine;

namespace GameHost;

// One finger drags the map or taps it, two or the wheel zoom.
public sealed partial class SlgTouchController
{
    /// <summary>A touch during which the camera has gone this far is no tap.</summary>
    private const float MaxTapTravel = 0.2f;

    /// <summary>How far a finger goes to zoom from one limit to the other.</summary>
    private const float PixelsPerSizeRange = 1000f;

    private readonly InertialDrag drag = new();
    private Collider? pressed;

    /// <summary>How fast the map takes up a finger's speed and how fast it loses it, in widths of the screen per second².</summary>
    public float _dragAccelerateScreen = 5f, _dragAttenuationScreen = 0.5f;

    /// <summary>The name under which the scripts hear of a <see cref="SlgTouchInfo"/>.</summary>
    public static string ON_SLG_CLICK_EVENT { get; set; } = "ON_SLG_CLICK_EVENT";

    protected override void OnFrame()
    {
        ForgetLostFingers();
        for (var i = 0; i < Input.Touches.Count; i++)
            HandleDrag(Input.Touches[i]);
        if (drag.Advance(Owner.Forward) is not { } direction)
            return;
        SetCameraPosition(Owner.Position + new Vector3(direction.X, 0f, direction.Y));
        cameraMoveCall?.Invoke(this);
    }

    /// <summary>A finger that is gone without an end taps nothing, and must not make a pinch of the next drag.</summary>
    private void ForgetLostFingers()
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
                pressed = RaycastFrom(touch.Position)?.Collider ?? pressed;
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

    /// <summary>Counts only on the thing on which the finger landed.</summary>
    private void Tap(Vector2 position)
    {
        if (RaycastFrom(position) is not { } hit)
            return;
        var wasPressed = hit.Collider == pressed;
        pressed = null;
        if (!wasPressed)
            return;
        if (hit.Object.Name == SlgCollisionBehaviour.BoxName)
            hit.Object.Parent?.Get<SlgCollisionBehaviour>()?.OnClickEvent();
        else
            ScriptScreenEvents.Raise(ON_SLG_CLICK_EVENT, Describe(hit));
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
