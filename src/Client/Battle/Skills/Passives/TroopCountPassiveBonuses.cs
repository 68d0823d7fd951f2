using static GameHost.PassiveResultToggleEvent;

namespace GameHost;

/// <summary>
/// Passive results that grow with the number of other troops of one race. The soldier stores the amounts given, since the number of troops
/// may have changed by the time they are reverted.
/// </summary>
internal static class TroopCountPassiveBonuses
{
    /// <summary>
    /// Value of a passive result's <c>_targetCamp</c>: the troops of the soldier's own camp are counted. With all other values, those of
    /// the enemy camp are.
    /// </summary>
    private const int OwnCamp = 1;

    public static void AddAttack(PassiveResultToggleEvent s)
    {
        var troops = CountTroops(s);
        var amount = s.On ? s.Value * troops + TroopCountBonus(s.Result, troops, s.Unit.Atk) : -s.Unit.m_TroopCountATKExt;
        s.Unit.m_TroopCountATKExt += amount;
        s.Unit.AtkExt += amount;
    }

    public static void AddDefence(PassiveResultToggleEvent s)
    {
        var (troops, defence) = (CountTroops(s), s.Unit.Def);
        var amount = s.On
            ? s.Value * troops + PercentOf(defence, s.Percent) + TroopCountBonus(s.Result, troops, defence)
            : -s.Unit.m_TroopCountUpdateDef;
        s.Unit.m_TroopCountUpdateDef += amount;
        s.Unit.DefUpdate += amount;
    }

    public static void AddArmorBreak(PassiveResultToggleEvent s)
    {
        var troops = CountTroops(s);
        var (givenValue, givenPercent) = (s.Unit.m_ArmorBreakValueTroopCount, s.Unit.m_ArmorBreakPercentTroopCount);
        var (value, percent) = s.On ? (Math.Max(0, s.Value) * troops, Math.Max(0f, s.Percent) * troops) : (-givenValue, -givenPercent);
        s.Unit.m_ArmorBreakValueTroopCount = givenValue + value;
        s.Unit.m_ArmorBreakPercentTroopCount = givenPercent + percent;
        s.Attributes.UpdateArmorBreakValue(value);
        s.Attributes.UpdateArmorBreakPercent(percent);
    }

    /// <summary>
    /// Returns the additional bonus for reaching one of the two troop counts that a passive result defines, or 0: a flat value plus a
    /// percentage of <paramref name="amount"/>. The soldier's own troop is included in the count here, but not in the parameter.
    /// </summary>
    private static int TroopCountBonus(PassiveResults result, int troops, int amount)
    {
        if (result._conditionCount_c != 0 && troops + 1 >= result._conditionCount_c)
            return result._value_c.v + PercentOf(amount, result._percent_c);
        if (result._conditionCount != 0 && troops + 1 >= result._conditionCount)
            return result._value_h.v + PercentOf(amount, result._percent_h);
        return 0;
    }

    private static int CountTroops(PassiveResultToggleEvent s)
    {
        if (s.Unit.BFLogic is not { } battlefield)
            return 0;
        var camp = s.Result._targetCamp == OwnCamp ? s.Unit.m_camp : CampIds.Other(s.Unit.m_camp);
        var count = 0;
        foreach (var troop in new CampTroopEnumerator(battlefield.TroopObjDic, camp))
            if (troop.Race == s.Result._targetRace && troop.Tid != s.Unit.tID)
                count++;
        return count;
    }
}
