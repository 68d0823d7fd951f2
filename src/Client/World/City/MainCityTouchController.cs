using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Drags the camera of the city within a rectangle. It does not read the input: scripts pass it their touches.</summary>
public class MainCityTouchController : Component
{
    private const string CameraName = "Main Camera";
    private const int Began = 1, Moved = 2, Ended = 3;

    /// <summary>Initial corners (x, z) of the rectangle.</summary>
    public Vector2 defaultMinVex = new(8f, -31.6f), defaultMaxVex = new(31f, -2f);

    /// <summary>Limits of the camera's position: largest and smallest x, largest and smallest z.</summary>
    public float borderLeft = 31f, borderRight = 8f, borderTop = -2f, borderBottom = -31.6f;

    /// <summary>How fast the ground adopts a finger's speed and how fast it loses it again, in screen widths per second².</summary>
    public float _dragAccelerateScreen = 3f, _dragAttenuationScreen = 0.5f;

    /// <summary>Whether the camera is at rest.</summary>
    public bool stopCameraMove = true;

    private readonly InertialDrag drag = new();
    private Action<MainCityTouchController>? cameraMoveBegin, cameraMoveCall, cameraMoveEnd;

    private Camera MainCamera => field ??= SceneObject.Find(CameraName)!.Get<Camera>()!;

    /// <param name="fingerId">Identifies the finger.</param>
    /// <param name="position">In screen pixels from the upper left, as the interface reports it.</param>
    /// <param name="phase">1 when the finger lands, 2 when it moves, 3 when it lifts.</param>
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

    /// <summary>Centres the view on this point, even beyond the borders. The next movement returns inside them.</summary>
    public void SetNewCenterPoint(Vector3 point) => MainCamera.Owner.Position = MainCamera.PositionToCenter(point);

    public Vector3 probeGround(Ray ray) => SlgMathUtil.ProbeGround(ray, SlgMathUtil.Ground);

    /// <summary>Called whenever a finger lands, even on the interface.</summary>
    public void SetCameraMoveBegin(Action<MainCityTouchController>? call) => cameraMoveBegin = call;

    /// <summary>Called after each frame in which the camera has moved.</summary>
    public void SetCameraMoveCall(Action<MainCityTouchController>? call) => cameraMoveCall = call;

    /// <summary>Called once when the camera has come to rest.</summary>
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
        var position = Vector2.Max(
            Vector2.Min(Owner.Position.ToGround() + direction, new(borderLeft, borderTop)), new(borderRight, borderBottom));
        Owner.Position = new Vector3(position.X, Owner.Position.Y, position.Y);
        cameraMoveCall?.Invoke(this);
    }

    protected override void OnDestroyed() => cameraMoveBegin = cameraMoveCall = cameraMoveEnd = null;
}

/// <summary>The same component under another name, which scenes may use.</summary>
public sealed class MainCityCameraCtrl : MainCityTouchController;
