namespace GameHost;

/// <summary>
/// Collects the survivors of a troop for the next battle in the magic tower. Soldiers that had turned into their companion return: they
/// share its remaining health, and the companion is inactive until they summon it again.
/// </summary>
internal static class MagicTowerSurvivorCollector
{
    public static List<Report_Unit> Collect(CTroop troop)
    {
        var companions = troop.UnitsMap.Values.Where(unit => unit.IsCompanion);
        var soldiers = troop.UnitsMap.Values.Except(companions);
        var awake = companions.Where(companion => companion.Activate()).ToArray();
        var replaced = awake.Length > 0 ? soldiers.Where(unit => !unit.Activate() && !unit.UnitIsDead()).ToHashSet() : [];
        var (health, room) = (awake.Sum(HealthOf), replaced.Sum(unit => (long)unit.MaxHp));
        var canCall = health > 0 || soldiers.Except(replaced).Any(unit => !unit.UnitIsDead());
        return [.. troop.UnitsMap.Values.Select(unit => Survivor(unit, HealthAfter(unit)))];

        long HealthAfter(CUnit unit)
        {
            if (replaced.Contains(unit))
                return TakeShare(unit);
            var sleeps = unit.IsCompanion && (replaced.Count > 0 || !unit.Activate());
            return !sleeps || unit.UnitIsDead() ? HealthOf(unit) : canCall ? unit.MaxHp : 0;
        }

        // In proportion to maximum health. The last soldier gets the remainder, so that rounding loses nothing.
        long TakeShare(CUnit unit)
        {
            var share = health * unit.MaxHp / room;
            (health, room) = (health - share, room - unit.MaxHp);
            return share;
        }
    }

    /// <summary>
    /// Returns the soldier's remaining health, at least 0: damage beyond its death must not reduce the total health of the survivors.
    /// </summary>
    private static long HealthOf(CUnit unit) => Math.Max(0, unit.CurHp);

    private static Report_Unit Survivor(CUnit unit, long health) => new()
    {
        _camp = unit.m_camp,
        _modeid = unit.m_modeId,
        _curHp = (int)health,
        _ratio = (float)health / unit.MaxHp,
        _serverId = unit.BattleUnitInfo._serverId,
        _place = unit.m_placeID,
    };
}
