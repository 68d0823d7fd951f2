using static GameHost.PassiveResultsType;

namespace GameHost;

/// <summary>A passive result that is triggered by the HP of its soldier, and how often it has been triggered.</summary>
internal sealed class ConditionPassivitySkill(int psid, PassiveResults result)
{
    /// <summary>
    /// The n-th trigger of a repeated result compares the soldier's HP with n times the result's fraction of the maximum HP. The result is
    /// no longer triggered once n times this fraction has reached the limit.
    /// </summary>
    private const float MaxTotalPercent = 100f;

    private int fireCount;

    public int Psid => psid;

    public PassiveResults Result => result;

    public PassiveResultsType Type => (PassiveResultsType)result._prType;

    /// <summary>Whether the result can be triggered more than once.</summary>
    public bool IsRepeated => Type == Conditions_Compare_HP_More;

    public static bool IsCondition(PassiveResults result) =>
        (PassiveResultsType)result._prType is Conditions_Compare_HP_Once or Conditions_Compare_HP_More or Conditions_GetHurt_OnTime;

    /// <summary>Whether the soldier's HP and markers trigger the result now.</summary>
    public bool IsTriggered(CUnit unit) => IsDue(unit) && HasRequiredMarkers(unit);

    public void CountTrigger() => fireCount++;

    private bool IsDue(CUnit unit)
    {
        float fraction = result._percent_c;
        var times = fireCount;
        return Type switch
        {
            Conditions_Compare_HP_More =>
                fireCount * fraction < MaxTotalPercent && unit.CheckHpMore(fraction, result._compare_c, ref times),
            Conditions_Compare_HP_Once => fireCount == 0 && unit.CheckHpOnce(fraction, result._compare_c),
            _ => fireCount == 0 && unit.CheckGetHurtOnTime(result._value_c, fraction),
        };
    }

    private bool HasRequiredMarkers(CUnit unit) =>
        (result._needNoIdentifiers == 0 || !unit.IsHaveAttributeType(result._needNoIdentifiers))
        && unit.IsHaveAttributeType(result._needIdentifiers);
}
