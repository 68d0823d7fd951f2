using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A slot around a box: its offset, and the yaw of the light that flies there.</summary>
public readonly record struct CoordinateData(float angle, float pos_x, float pos_z)
{
    public Vector3 Offset => new(pos_x, 0f, pos_z);
}

/// <summary>
/// Lays out the contents of a box in rings around it, where each item turns into a light after a while. Everything is created as a sibling
/// of this object, and therefore survives it.
/// </summary>
public abstract class LootReveal : Component
{
    protected const string TrailingLight = "animation/effect/FX_wupin_diaoluo_tuiwei";

    private static readonly CoordinateData[] Ring =
    [
        new(10f, 4f, -1f), new(35f, 3.09f, -1.88f), new(60f, 1.88f, -2.93f), new(85f, 0.56f, -3.62f), new(110f, -1.2f, -3.31f),
        new(135f, -2.83f, -2.31f), new(160f, -3.51f, -1.25f), new(185f, -3.66f, 0.5f), new(210f, -3.21f, 2.08f), new(235f, -2.17f, 3.48f),
        new(260f, -0.57f, 3.95f), new(285f, 0.94f, 3.79f), new(310f, 2.4f, 3.07f), new(335f, 3.48f, 1.78f),
    ];

    protected List<CoordinateData> Orientation { get; } = [];

    /// <summary>Adds the slots of a ring.</summary>
    protected void SetEffectPos(float radiusTimes) =>
        Orientation.AddRange(Ring.Select(slot => slot with { pos_x = slot.pos_x * radiusTimes, pos_z = slot.pos_z * radiusTimes }));

    /// <summary>
    /// Assigns each loot model one of <paramref name="slotCount"/> slots at random, and the delay in seconds until it appears. No slot
    /// repeats before all are used.
    /// </summary>
    protected static IEnumerable<(string Model, int Slot, float Delay)> AssignSlots(
        List<string> models, int slotCount, float delay, float interval)
    {
        var order = Enumerable.Range(0, slotCount).OrderBy(_ => RandomSource.Cosmetic.NextFraction()).ToArray();
        foreach (var (i, model) in models.Index().Where(entry => CopyUtil.IsPath(entry.Item)))
        {
            yield return (model, order[i % slotCount], delay);
            delay += interval;
        }
    }

    /// <summary>
    /// Shows a loot model for this many seconds, and then a light in its place. Returns false if the model's template does not exist.
    /// </summary>
    protected bool ShowItem(string model, Vector3 position, float size, float seconds)
    {
        if (Owner.Parent.SpawnAt(position, model) is not { } sceneObject)
            return false;
        sceneObject.LocalScale = new Vector3(size);
        sceneObject.SetChildrenActive("FX_wood_eff (1)", false);
        ReplaceWithLight(position, seconds, sceneObject.Destroy);
        return true;
    }

    /// <summary>
    /// After this many seconds, calls <paramref name="remove"/>, which must remove the item
    /// at this position, and shows a light in its place.
    /// </summary>
    protected void ReplaceWithLight(Vector3 position, float seconds, Action remove)
    {
        var light = Owner.Parent.SpawnAt(position, TrailingLight);
        light?.Active = false;
        RunAfter(seconds, () =>
        {
            remove();
            light?.Active = true;
        });
    }

    protected void RunAfter(float seconds, Action act) => StartRoutine(Yielders.RunAfterDelay(seconds, act));
}
