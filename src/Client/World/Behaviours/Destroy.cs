using Engine;

namespace GameHost;

/// <summary>Destroys the object after <see cref="lifetime"/> seconds.</summary>
public sealed class Destroy : Component
{
    public float lifetime = 2f;

    protected override void OnCreate() => Schedule(End, lifetime);

    private void End() => Game.Current.Objects.Destroy(Owner);
}
