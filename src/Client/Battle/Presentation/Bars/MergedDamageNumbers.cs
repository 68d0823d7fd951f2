using Engine;

namespace GameHost;

/// <summary>
/// What a troop's soldiers take together is told by one number, over the first who was struck: it counts up as long as it rises. A number
/// for each of them would cover the field.
/// </summary>
internal sealed class MergedDamageNumbers
{
    private const float Seconds = 0.6f;

    private static readonly PerGame<MergedDamageNumbers> PerGameInstance = new(() => new MergedDamageNumbers());

    private readonly List<RunningTotal> activeTotals = new(32);

    public static MergedDamageNumbers Active => PerGameInstance.Value;

    /// <summary>False when the soldier must show a number of his own.</summary>
    public bool Add(CTroop troop, HpBarComponents soldier, int set, int change)
    {
        activeTotals.RemoveAll(static runningTotal => runningTotal.Until <= Time.Now || runningTotal.Slot.IsFree);
        foreach (var runningTotal in activeTotals)
        {
            if (runningTotal.Troop != troop || runningTotal.Set != set || runningTotal.Slot.Change > 0 != change > 0
                || runningTotal.Soldier == soldier)
                continue;
            runningTotal.Slot.Add(change);
            return true;
        }
        return false;
    }

    public void Begin(CTroop troop, HpBarComponents soldier, int set, DamageNumberSlot slot) =>
        activeTotals.Add(new RunningTotal(troop, soldier, set, slot, Time.Now + Seconds));

    private readonly record struct RunningTotal(CTroop Troop, HpBarComponents Soldier, int Set, DamageNumberSlot Slot, float Until);
}
