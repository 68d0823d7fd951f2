using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Trails drawn by a soldier's weapons. They are hidden until the unit type shows them; a figure may have none.</summary>
/// <param name="node">Name of the figure's nodes that carry the trails.</param>
public sealed class WeaponTrailsAbility(string node) : UnitAbility
{
    private TrailRenderer[]? trailRenderers;

    public void Show(bool isShown)
    {
        foreach (var trailRenderer in trailRenderers ??= FindTrails())
            trailRenderer.Enabled = isShown && !Unit.m_skipStatus;
    }

    public void ShowAfter(float delay, bool isShown) => Unit.StartRoutine(Showing(delay, isShown));

    protected internal override void OnReset() => Show(false);

    private TrailRenderer[] FindTrails() =>
        [.. Unit.Owner.GetInSubtree<TrailRenderer>().Where(trailRenderer => trailRenderer.Owner.Name == node)];

    private IEnumerator Showing(float delay, bool isShown)
    {
        yield return Wait.StepsFor(delay);
        Show(isShown);
    }
}
