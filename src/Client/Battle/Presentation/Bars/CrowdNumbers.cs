using Engine;

namespace GameHost;

/// <summary>
/// What a troop's soldiers take together is told by one number, over the first who was struck: it counts up as long as it rises. A number
/// for each of them would cover the field.
/// </summary>
internal sealed class CrowdNumbers
{
    private const float Seconds = 0.6f;

    private static readonly PerGame<CrowdNumbers> OfGame = new(() => new CrowdNumbers());

    private readonly List<Sum> rising = new(32);

    public static CrowdNumbers Shown => OfGame.Value;

    /// <summary>False when the soldier must show a number of his own.</summary>
    public bool Add(CTroop troop, HpBarParts soldier, int set, int change)
    {
        rising.RemoveAll(static sum => sum.Until <= Time.Now || sum.Slot.IsFree);
        foreach (var sum in rising)
        {
            if (sum.Troop != troop || sum.Set != set || sum.Slot.Change > 0 != change > 0 || sum.Soldier == soldier)
                continue;
            sum.Slot.Add(change);
            return true;
        }
        return false;
    }

    public void Begin(CTroop troop, HpBarParts soldier, int set, NumberSlot slot) =>
        rising.Add(new Sum(troop, soldier, set, slot, Time.Now + Seconds));

    private readonly record struct Sum(CTroop Troop, HpBarParts Soldier, int Set, NumberSlot Slot, float Until);
}
