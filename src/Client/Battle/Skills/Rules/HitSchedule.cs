namespace GameHost;

/// <summary>The times at which a skill's effect units are delivered, in seconds after the first.</summary>
public static class HitSchedule
{
    /// <summary>Uses the skill's list of times if it covers all effect units, otherwise even intervals.</summary>
    public static float ListedDelayFor(this BattleSequenceSkillInfo skill, int index) =>
        skill.ListsTimes() ? skill._intervalTimeList![index] : skill.EvenDelayFor(index);

    public static bool ListsTimes(this BattleSequenceSkillInfo skill) =>
        skill._intervalTimeList is { Count: > 0 } times && times.Count >= skill.Entries.Length;

    /// <summary>Uses even intervals. Combos, traps and camp skills ignore the list of times.</summary>
    public static float EvenDelayFor(this BattleSequenceSkillInfo skill, int index) => skill._intervalTime * index;

    /// <summary>Only the first deliveries of a skill show their effect.</summary>
    public static bool ShowsEffectOf(this BattleSequenceSkillInfo skill, int index) => index <= skill._sEffectTime;
}
