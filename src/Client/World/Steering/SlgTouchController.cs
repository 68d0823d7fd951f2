using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The map's camera, which looks down without perspective: where it may go and how much it shows. It has the world loaded wherever
/// it comes.
/// </summary>
public sealed partial class SlgTouchController : Component
{
    private Camera camera = null!;
    private SlgCamAreaCheckBehaviour? cameraControl;
    private Action<SlgTouchController>? cameraMoveCall;
    private Action<SlgTouchController, float>? cameraSizeCall;
    private (float Min, float Max) sizeLimit;

    /// <summary>The ground (x, z) that may come into the middle of the picture.</summary>
    private (Vector2 Min, Vector2 Max)? visible;

    /// <summary>The places of the camera that keep it so.</summary>
    private (Vector2 Min, Vector2 Max) positionLimits = (Vector2.NegativeInfinity, Vector2.PositiveInfinity);

    /// <summary>Cameras that zoom with this one.</summary>
    public List<Camera> followCameras = [];

    /// <summary>The first is called after each step of a glide, the second with each new size.</summary>
    public void SetCameraListener(Action<SlgTouchController>? moveCall, Action<SlgTouchController, float>? changeCall) =>
        (cameraMoveCall, cameraSizeCall) = (moveCall, changeCall);

    public void RemoveCameraCall() => SetCameraListener(null, null);

    public Vector3 GetCenterPoint() => camera.CenterOnGround();

    /// <summary>Jumps, and has the land there before the next picture.</summary>
    public void SetNewCenterPoint(Vector3 point)
    {
        SetCameraPosition(camera.PositionToCenter(point));
        cameraControl?.UpdateImmediately();
    }

    public void SetVisibleVec(Vector2 min, Vector2 max)
    {
        visible = (min, max);
        UpdateLimitVec();
    }

    public void UpdateLimitVec()
    {
        if (visible is not var (min, max))
            return;
        var behind = (Owner.Position - GetCenterPoint()).ToGround();
        positionLimits = (min + behind, max + behind);
    }

    public void SetCameraSize(float curVal, float minVal, float maxVal)
    {
        sizeLimit = (minVal, maxVal);
        SetCameraSize(curVal);
    }

    /// <summary>Half the height of the picture, within the limits, which must have been set before.</summary>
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
