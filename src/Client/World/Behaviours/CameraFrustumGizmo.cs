using Engine;

namespace GameHost;

/// <summary>Holds its object on the ground, such as one that is carried along by a camera.</summary>
public sealed class CameraFrustumGizmo : Component
{
    protected override void OnFrame()
    {
        if (Owner.Position.Y != 0f)
            Owner.Position = Owner.Position with { Y = 0f };
    }
}
