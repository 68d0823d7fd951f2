using Engine;

namespace GameHost;

/// <summary>Lets scripts toggle all cameras on and below the object, and set the ambient light.</summary>
public sealed class EnvironmentCameraController : Component
{
    private SceneObject[] cameraTransList = [];

    public void SetCameraVisible(bool bVisible)
    {
        foreach (var camera in cameraTransList)
            camera.Active = bVisible;
    }

    public void SetAmbientLight(float colorVal) => Game.Current.Rendering.Environment.Ambient = new Color(colorVal, colorVal, colorVal);

    protected override void OnCreate() => cameraTransList = [.. Owner.GetInSubtree<Camera>().Select(camera => camera.Owner)];
}
