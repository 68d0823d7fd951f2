using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// The bands that a soldier's weapons draw through the air. They are off until the kind shows them; a figure may have none.
/// </summary>
/// <param name="node">The name of the nodes of his figure that carry them.</param>
public sealed class WeaponTrails(string node) : UnitAbility
{
    private Trail[]? trails;

    public void Show(bool isShown)
    {
        foreach (var trail in trails ??= FindTrails())
            trail.Enabled = isShown && !Unit.m_skipStatus;
    }

    public void ShowAfter(float delay, bool isShown) => Unit.StartRoutine(Showing(delay, isShown));

    protected internal override void OnReset() => Show(false);

    private Trail[] FindTrails() => [.. Unit.Owner.GetBelow<Trail>().Where(trail => trail.Owner.Name == node)];

    private IEnumerator Showing(float delay, bool isShown)
    {
        yield return Wait.StepsFor(delay);
        Show(isShown);
    }
}
