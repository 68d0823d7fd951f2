using Engine;

namespace GameHost;

/// <summary>Keeps its front turned to something: the main camera, if nothing else is named.</summary>
public sealed class LookAt : Component
{
    public SceneObject? target;

    /// <summary>It stays upright.</summary>
    public bool lockY;

    protected override void OnFrame()
    {
        if (!target.Exists())
            target = Camera.Main?.Owner;
        if (target is not null)
            Owner.LookAt(lockY ? target.Position with { Y = Owner.Position.Y } : target.Position);
    }
}
