using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Gives the camera of the city an oblique projection: a point's z moves it down the screen, and has hardly any other effect.
/// </summary>
public sealed class CameraSetting : Component
{
    private const float Flattening = 0.01f;

    private Camera? mainCamera;

    protected override void OnCreate() => mainCamera = SceneObject.Find("MainCity/Main Camera")?.Get<Camera>();

    protected override void OnLateFrame()
    {
        if (!mainCamera.Exists())
            return;
        Matrix4x4.Invert(mainCamera.Owner.WorldMatrix, out var view);
        view.Z = view.Z * Flattening - Vector4.UnitY;
        mainCamera.SetView(view);
    }
}
