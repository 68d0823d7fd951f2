using Engine;

namespace GameHost;

/// <summary>Ends its object after a while.</summary>
public sealed class Destroy : Component
{
    public float lifetime = 2f;

    protected override void OnCreate() => Schedule(End, lifetime);

    private void End() => Game.Current.Objects.Destroy(Owner);
}
