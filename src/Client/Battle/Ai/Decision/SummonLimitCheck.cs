namespace GameHost;

/// <summary>Checks whether the troops that a skill would summon stay within the limits for their models.</summary>
public sealed class SummonLimitCheck
{
    /// <summary>
    /// For each model that the checked skill summons: the number of new units, and the highest total allowed on the battlefield.
    /// </summary>
    private readonly Dictionary<int, (int New, int Allowed)> counts = [];

    /// <summary>Whether the battlefield has room for the troops that a skill summons.</summary>
    /// <param name="skill">The skill to check. A skill that does not summon always passes.</param>
    /// <param name="aliveByModel">Number of summoned units on the battlefield, by model.</param>
    /// <param name="minLimit">Summons whose own limit is lower than this are not limited at all.</param>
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
