using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The camera of a floor. It follows the army; while that is switched off, scripts can move it.</summary>
public sealed class CamFollow : Component
{
    private SceneObject? player;
    private Vector3 offset;
    private Vector3 cameraVelocity;
    private float cameraMoveSpeed;
    private Vector3 cameraBeginPos;
    private Vector3 cameraEndPos;

    /// <summary>Approximate seconds that the camera takes to catch up with the army.</summary>
    public float smoothTime = 4f;

    /// <summary>A scripted move ends when the camera is within this distance of its end, on both the x and the z axis.</summary>
    public float CameraSection = 0.3f;

    /// <summary>Whether following the army is switched off.</summary>
    public bool ColseFollow { get; private set; }

    /// <summary>Whether no scripted move is in progress.</summary>
    public bool CameraMoveEnding { get; private set; } = true;

    /// <summary>Follows this object at the current offset.</summary>
    public void SetTarget(SceneObject target) => (player, offset) = (target, target.Position - Owner.Position);

    public void SetColseFollow(bool bTemp) => ColseFollow = bTemp;

    /// <summary>
    /// Starts a scripted move. All values are in hundredths, and cut to whole units. The begin position only gives the direction; 0, 0 is
    /// the camera's current position.
    /// </summary>
    public void SetCameraMoveValue(int speed, int beginPosX, int beginPosZ, int endPosX, int endPosZ)
    {
        cameraMoveSpeed = speed == 0 ? 1 : speed / 100;
        cameraBeginPos = beginPosX == 0 && beginPosZ == 0 ? Owner.Position : AtCameraHeight(beginPosX, beginPosZ);
        cameraEndPos = AtCameraHeight(endPosX, endPosZ);
        CameraMoveEnding = false;

        Vector3 AtCameraHeight(int x, int z) => new(x / 100, Owner.Position.Y, z / 100);
    }

    /// <summary>
    /// Continues a scripted move. A move that is fast enough to overshoot its end only stops when the camera follows the army again.
    /// </summary>
    public void CameraMoveing()
    {
        if (!ColseFollow || CameraMoveEnding)
            return;
        var remaining = Vector2.Abs((cameraEndPos - Owner.Position).ToGround());
        CameraMoveEnding = remaining.X <= CameraSection && remaining.Y <= CameraSection;
        var step = (cameraEndPos - cameraBeginPos).Normalized() * cameraMoveSpeed * Time.Delta;
        Owner.Position = CameraMoveEnding ? cameraEndPos : Owner.Position + step;
    }

    protected override void OnFrame() => CameraMoveing();

    protected override void OnLateFrame()
    {
        if (player.Exists() && !ColseFollow)
            Owner.Position = SmoothMotionMath.SmoothDamp(Owner.Position, player.Position - offset, ref cameraVelocity, smoothTime);
    }
}
