using Engine;

namespace GameHost;

/// <summary>Keeps the object facing a target, by default the main camera.</summary>
public sealed class LookAt : Component
{
    public SceneObject? target;

    /// <summary>Keeps the object upright.</summary>
    public bool lockY;

    protected override void OnFrame()
    {
        if (!target.Exists())
            target = Camera.Main?.Owner;
        if (target is not null)
            Owner.LookAt(lockY ? target.Position with { Y = Owner.Position.Y } : target.Position);
    }
}
