using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The orthographic camera of the map. Limits its position and zoom, and makes the world load around it.</summary>
public sealed partial class SlgTouchController : Component
{
    private Camera camera = null!;
    private SlgCamAreaCheckBehaviour? cameraControl;
    private Action<SlgTouchController>? cameraMoveCall;
    private Action<SlgTouchController, float>? cameraSizeCall;
    private (float Min, float Max) sizeLimit;

    /// <summary>The area of the ground (x, z) that the centre of the view is limited to.</summary>
    private (Vector2 Min, Vector2 Max)? visible;

    /// <summary>
    /// Limits of the camera's position (x, z), which keep the centre of its view within the area set by <see cref="SetVisibleVec"/>.
    /// </summary>
    private (Vector2 Min, Vector2 Max) positionLimits = (Vector2.NegativeInfinity, Vector2.PositiveInfinity);

    /// <summary>Cameras that adopt this camera's zoom.</summary>
    public List<Camera> followCameras = [];

    /// <summary>Sets the callbacks: the first is called after each step of a drag, the second with each new size.</summary>
    public void SetCameraListener(Action<SlgTouchController>? moveCall, Action<SlgTouchController, float>? changeCall) =>
        (cameraMoveCall, cameraSizeCall) = (moveCall, changeCall);

    public void RemoveCameraCall() => SetCameraListener(null, null);

    public Vector3 GetCenterPoint() => camera.CenterOnGround();

    /// <summary>Moves the camera at once, and loads the land there before the next frame is drawn.</summary>
    public void SetNewCenterPoint(Vector3 point)
    {
        SetCameraPosition(camera.PositionToCenter(point));
        cameraControl?.UpdateImmediately();
    }

    /// <summary>Limits the centre of the view to an area of the ground (x, z).</summary>
    public void SetVisibleVec(Vector2 min, Vector2 max)
    {
        visible = (min, max);
        UpdateLimitVec();
    }

    /// <summary>Recomputes the limits of the camera's position, which depend on its height and angle.</summary>
    public void UpdateLimitVec()
    {
        if (visible is not var (min, max))
            return;
        var centreToCamera = (Owner.Position - GetCenterPoint()).ToGround();
        positionLimits = (min + centreToCamera, max + centreToCamera);
    }

    public void SetCameraSize(float curVal, float minVal, float maxVal)
    {
        sizeLimit = (minVal, maxVal);
        SetCameraSize(curVal);
    }

    /// <summary>Sets half the height of the view, clamped to the limits, which must have been set before.</summary>
    public void SetCameraSize(float size)
    {
        camera.OrthographicSize = size = MathF.Max(MathF.Min(size, sizeLimit.Max), sizeLimit.Min);
        foreach (var follower in followCameras)
            follower.OrthographicSize = size;
        UpdateLimitVec();
        cameraSizeCall?.Invoke(this, size);
    }

    public void SetCameraPosition(Vector3 position)
    {
        var allowed = Vector2.Max(Vector2.Min(position.ToGround(), positionLimits.Max), positionLimits.Min);
        Owner.Position = new Vector3(allowed.X, position.Y, allowed.Y);
        cameraControl?.IsDirty = true;
    }

    protected override void OnCreate() => (camera, cameraControl) = (Owner.Get<Camera>()!, Owner.Get<SlgCamAreaCheckBehaviour>());

    protected override void OnDestroyed() => RemoveCameraCall();
}
