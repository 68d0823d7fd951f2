#pragma warning disable CS0649, CS0169, CS9113, CS0414
using static GameHost.PassiveSwitch;

namespace GameHost;

/// <summary>
/// The results that grow with the number of other troops of one race. The soldier remembers what they gave, since the number may
/// have changed by the time they are switched off.
/// </summary>
internal static class TroopCountEffects
{
    /// <summary>The value of a result's target camp that means the soldier's own; any other means his enemies.</summary>
    private const int OwnSide = 1;

    public static void AddAttack(PassiveSwitch s) => throw new NotImplementedException();

    public static void AddDefence(PassiveSwitch s) => throw new NotImplementedException();

    public static void AddArmorBreak(PassiveSwitch s) => throw new NotImplementedException();

    /// <summary>The bonus for the higher of two numbers of troops that is reached, his own troop included.</summary>
    private static int Tier(PassiveResults result, int troops, int amount)
    {
        if (result._conditionCount_c != 0 && troops + 1 >= result._conditionCount_c)
            return result._value_c.v + PercentOf(amount, result._percent_c);
        if (result._conditionCount != 0 && troops + 1 >= result._conditionCount)
            return result._value_h.v + PercentOf(amount, result._percent_h);
        return 0;
    }

    private static int CountTroops(PassiveSwitch s) => throw new NotImplementedException();
}
