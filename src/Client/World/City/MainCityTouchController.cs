using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Drags the city's camera within a rectangle. It does not look at the fingers: the scripts hand it their touches.</summary>
public class MainCityTouchController : Component
{
    private const string CameraName = "Main Camera";
    private const int Began = 1, Moved = 2, Ended = 3;

    /// <summary>The corners (x, z) of the rectangle as it is at first.</summary>
    public Vector2 defaultMinVex = new(8f, -31.6f), defaultMaxVex = new(31f, -2f);

    /// <summary>The largest and the smallest x of the camera, and its largest and smallest z.</summary>
    public float borderLeft = 31f, borderRight = 8f, borderTop = -2f, borderBottom = -31.6f;

    /// <summary>How fast the city takes up a finger's speed and how fast it loses it, in widths of the screen per second².</summary>
    public float _dragAccelerateScreen = 3f, _dragAttenuationScreen = 0.5f;

    /// <summary>No glide runs.</summary>
    public bool stopCameraMove = true;

    private readonly InertialDrag drag = new();
    private Action<MainCityTouchController>? cameraMoveBegin, cameraMoveCall, cameraMoveEnd;

    private Camera MainCamera => field ??= SceneObject.Find(CameraName)!.Get<Camera>()!;

    /// <param name="fingerId">The finger's number.</param>
    /// <param name="position">Screen pixels from the upper left, as the interface counts.</param>
    /// <param name="phase">1 when it lands, 2 when it moves, 3 when it lifts.</param>
    public void DealTouchEvent(int fingerId, Vector2 position, int phase)
    {
        var pixel = position with { Y = Screen.Height - position.Y };
        switch (phase)
        {
            case Began:
                cameraMoveBegin?.Invoke(this);
                drag.Begin(MainCamera, fingerId, pixel, _dragAccelerateScreen, _dragAttenuationScreen);
                break;
            case Moved when drag.Fingers.ContainsKey(fingerId):
                drag.Move(fingerId, pixel);
                stopCameraMove &= !drag.IsMoving;
                break;
            case Ended:
                drag.End(fingerId);
                break;
        }
    }

    public Vector3 GetCenterPoint() => MainCamera.CenterOnGround();

    /// <summary>Jumps there, even beyond the borders; the next glide comes back inside them.</summary>
    public void SetNewCenterPoint(Vector3 point) => MainCamera.Owner.Position = MainCamera.PositionToCenter(point);

    public Vector3 probeGround(Ray ray) => SlgMathUtil.ProbeGround(ray, SlgMathUtil.Ground);

    /// <summary>Called whenever a finger lands, also on the interface.</summary>
    public void SetCameraMoveBegin(Action<MainCityTouchController>? call) => cameraMoveBegin = call;

    /// <summary>Called after each step of a glide.</summary>
    public void SetCameraMoveCall(Action<MainCityTouchController>? call) => cameraMoveCall = call;

    /// <summary>Called once when a glide has come to rest.</summary>
    public void SetCameraMoveEnd(Action<MainCityTouchController>? call) => cameraMoveEnd = call;

    public void RemoveCameraBegin() => cameraMoveBegin = null;

    public void RemoveCameraCall() => cameraMoveCall = null;

    public void RemoveCameraEnd() => cameraMoveEnd = null;

    protected override void OnFrame()
    {
        if (stopCameraMove)
            return;
        if (drag.Advance(Owner.Forward) is not { } direction)
        {
            cameraMoveEnd?.Invoke(this);
            stopCameraMove = true;
            return;
        }
        var position = Vector2.Max(Vector2.Min(Owner.Position.ToGround() + direction, new(borderLeft, borderTop)),
            new(borderRight, borderBottom));
        Owner.Position = new Vector3(position.X, Owner.Position.Y, position.Y);
        cameraMoveCall?.Invoke(this);
    }

    protected override void OnDestroyed() => cameraMoveBegin = cameraMoveCall = cameraMoveEnd = null;
}

/// <summary>The same under another name, which scenes may use.</summary>
public sealed class MainCityCameraCtrl : MainCityTouchController;
