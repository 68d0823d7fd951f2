using System.Numerics;

namespace Engine;

/// <summary>
/// An upright capsule that takes its place out of the walkable ground, from where it stands when it is enabled until it is
/// disabled.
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
