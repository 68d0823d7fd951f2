using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The camera of a floor. It follows the army; while that is switched off, the scripts can let it glide.</summary>
public sealed class CamFollow : Component
{
    private SceneObject? player;
    private Vector3 offset;
    private Vector3 cameraVelocity;
    private float cameraMoveSpeed;
    private Vector3 cameraBeginPos;
    private Vector3 cameraEndPos;

    /// <summary>About the seconds that it takes to catch up.</summary>
    public float smoothTime = 4f;

    /// <summary>So near to its end, along x and along z, a glide is over.</summary>
    public float CameraSection = 0.3f;

    public bool ColseFollow { get; private set; }

    /// <summary>It is not gliding.</summary>
    public bool CameraMoveEnding { get; private set; } = true;

    /// <summary>It keeps the distance that it has now.</summary>
    public void SetTarget(SceneObject target) => (player, offset) = (target, target.Position - Owner.Position);

    public void SetColseFollow(bool bTemp) => ColseFollow = bTemp;

    /// <summary>
    /// All in hundredths, of which only whole units count. The beginning gives just the direction; 0, 0 is where it stands.
    /// </summary>
    public void SetCameraMoveValue(int speed, int beginPosX, int beginPosZ, int endPosX, int endPosZ)
    {
        cameraMoveSpeed = speed == 0 ? 1 : speed / 100;
        cameraBeginPos = beginPosX == 0 && beginPosZ == 0 ? Owner.Position : Over(beginPosX, beginPosZ);
        cameraEndPos = Over(endPosX, endPosZ);
        CameraMoveEnding = false;

        Vector3 Over(int x, int z) => new(x / 100, Owner.Position.Y, z / 100);
    }

    /// <summary>A glide that is fast enough to jump over its end goes on until the camera follows again.</summary>
    public void CameraMoveing()
    {
        if (!ColseFollow || CameraMoveEnding)
            return;
        var left = Vector2.Abs((cameraEndPos - Owner.Position).ToGround());
        CameraMoveEnding = left.X <= CameraSection && left.Y <= CameraSection;
        var stride = (cameraEndPos - cameraBeginPos).Normalized() * cameraMoveSpeed * Time.Delta;
        Owner.Position = CameraMoveEnding ? cameraEndPos : Owner.Position + stride;
    }

    protected override void OnFrame() => CameraMoveing();

    protected override void OnLateFrame()
    {
        if (player.Exists() && !ColseFollow)
            Owner.Position = SmoothMotion.SmoothDamp(Owner.Position, player.Position - offset, ref cameraVelocity, smoothTime);
    }
}
