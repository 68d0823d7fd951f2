namespace GameHost;

/// <summary>When the effect units of a skill are delivered, counted from the first of them.</summary>
public static class HitSchedule
{
    /// <summary>By the skill's list of times where that has one for every effect unit, otherwise at even intervals.</summary>
    public static float ListedDelayFor(this BattleSequenceSkillInfo skill, int index) =>
        skill.ListsTimes() ? skill._intervalTimeList![index] : skill.EvenDelayFor(index);

    public static bool ListsTimes(this BattleSequenceSkillInfo skill) =>
        skill._intervalTimeList is { Count: > 0 } times && times.Count >= skill.Entries.Length;

    /// <summary>Combos, traps and camp skills know no list of times.</summary>
    public static float EvenDelayFor(this BattleSequenceSkillInfo skill, int index) => skill._intervalTime * index;

    /// <summary>Only the first deliveries of a skill are shown.</summary>
    public static bool ShowsEffectOf(this BattleSequenceSkillInfo skill, int index) => index <= skill._sEffectTime;
}
