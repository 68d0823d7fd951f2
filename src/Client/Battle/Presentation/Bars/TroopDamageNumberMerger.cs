using Engine;

namespace GameHost;

/// <summary>
/// Combines the damage to a troop's soldiers into a single number, above the soldier that was hit first. The number counts up while it is
/// visible. A number for each soldier would cover the field.
/// </summary>
internal sealed class TroopDamageNumberMerger
{
    private const float Seconds = 0.6f;

    private static readonly PerGame<TroopDamageNumberMerger> PerGameInstance = new(() => new TroopDamageNumberMerger());

    private readonly List<ActiveDamageNumber> activeTotals = new(32);

    public static TroopDamageNumberMerger Active => PerGameInstance.Value;

    /// <summary>Adds a change of health to the troop's current number. False when the soldier needs a new number.</summary>
    public bool Add(CTroop troop, UnitHpBar bar, int set, int change)
    {
        activeTotals.RemoveAll(static runningTotal => runningTotal.Until <= Time.Now || runningTotal.Label.IsFree);
        foreach (var runningTotal in activeTotals)
        {
            if (runningTotal.Troop != troop || runningTotal.Set != set || runningTotal.Label.Change > 0 != change > 0
                || runningTotal.Bar == bar)
                continue;
            runningTotal.Label.Add(change);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Registers a new damage number above a soldier. Later hits on other soldiers of the troop are added to this number for a short time.
    /// </summary>
    public void Register(CTroop troop, UnitHpBar bar, int set, DamageNumberLabel label) =>
        activeTotals.Add(new ActiveDamageNumber(troop, bar, set, label, Time.Now + Seconds));

    private readonly record struct ActiveDamageNumber(CTroop Troop, UnitHpBar Bar, int Set, DamageNumberLabel Label, float Until);
}
