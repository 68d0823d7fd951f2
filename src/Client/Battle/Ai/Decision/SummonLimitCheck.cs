namespace GameHost;

/// <summary>Checks whether the troops that a skill would summon stay within the limits for their models.</summary>
public sealed class SummonLimitCheck
{
    /// <summary>
    /// For each soldier model that the checked skill summons: the number of soldiers that it adds, and the maximum
    /// number allowed on the battlefield.
    /// </summary>
    private readonly Dictionary<int, (int New, int Allowed)> counts = [];

    /// <summary>
    /// Whether a skill can summon its troops without exceeding the maximum number of soldiers of each
    /// model; true if it summons none. <paramref name="aliveByModel"/> is the number of summoned soldiers
    /// on the battlefield. Summons whose own limit is below <paramref name="minLimit"/> are not limited.
    /// </summary>
    public bool CanSummon(BattleSequenceSkillInfo skill, Dictionary<int, int> aliveByModel, int minLimit = 1)
    {
        if (skill._utypeMini != (int)SkillsTypeMini.Summon || skill._battleSkillInfoVec is not { } effects)
            return true;
        counts.Clear();
        foreach (var effect in effects)
            foreach (var summoned in effect.Summons)
                Count(summoned, minLimit);
        foreach (var (model, count) in counts)
            if (aliveByModel.GetValueOrDefault(model) + count.New > count.Allowed)
                return false;
        return true;
    }

    private void Count(SummonedObject summoned, int leastLimit)
    {
        if (summoned._loadMaxCount < leastLimit || summoned.FindCorps() is not { } corps)
            return;
        var limit = summoned._loadMaxCount;
        Count(corps._soldier1, corps._value1, limit);
        Count(corps._soldier2, corps._value2, limit);
        Count(corps._soldier3, corps._value3, limit);
        Count(corps._soldier4, corps._value4, limit);
        Count(corps._soldier5, corps._value5, limit);
        Count(corps._summonSoldier, corps._summonSoldierNum, limit);
    }

    private void Count(int model, int soldiers, int limit)
    {
        if (model == 0 || soldiers == 0)
            return;
        var known = counts.GetValueOrDefault(model);
        counts[model] = (known.New + soldiers, known.Allowed + soldiers * limit);
    }
}
