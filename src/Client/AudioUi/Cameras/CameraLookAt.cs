using Engine;

namespace GameHost;

/// <summary>Keeps one object facing another.</summary>
public sealed class CameraLookAt : Component
{
    public SceneObject? mTarget;
    public SceneObject? mCamera;

    /// <summary>
    /// Turns the camera to its target. Runs late, so that a camera that a tween has moved in this frame does not lag behind.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (mTarget.Exists() && mCamera.Exists())
            mCamera.LookAt(mTarget.Position);
    }
}
