using Engine;

namespace GameHost;

/// <summary>Lets the scripts switch all cameras on and below its object, and set the light that comes from all sides.</summary>
public sealed class EnvironmentCameraController : Component
{
    private SceneObject[] cameraTransList = [];

    public void SetCameraVisible(bool bVisible)
    {
        foreach (var camera in cameraTransList)
            camera.Active = bVisible;
    }

    public void SetAmbientLight(float colorVal) => Game.Current.RenderList.Environment.Ambient = new Color(colorVal, colorVal, colorVal);

    protected override void OnCreate() => cameraTransList = [.. Owner.GetBelow<Camera>().Select(camera => camera.Owner)];
}
