using System.Numerics;

namespace Engine;

/// <summary>
/// An upright capsule that blocks the walkable ground. It blocks the position at which it was enabled until it is disabled.
/// </summary>
public sealed class NavObstacle : Component
{
    private NavCutout? cutout;

    public Vector3 Centre { get; set; }

    public float Radius { get; set; } = 0.5f;

    public float Height { get; set; } = 2f;

    protected internal override void OnEnabled()
    {
        cutout = new NavCutout(Owner.ToWorld(Centre), Radius, Height);
        Game.Current.Navigation.Add(cutout);
    }

    protected internal override void OnDisabled()
    {
        if (cutout is not null)
            Game.Current.Navigation.Remove(cutout);
    }
}
