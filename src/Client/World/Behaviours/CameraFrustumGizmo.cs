using Engine;

namespace GameHost;

/// <summary>Keeps the object at ground height, for instance when it is the child of a moving camera.</summary>
public sealed class CameraFrustumGizmo : Component
{
    protected override void OnFrame()
    {
        if (Owner.Position.Y != 0f)
            Owner.Position = Owner.Position with { Y = 0f };
    }
}
