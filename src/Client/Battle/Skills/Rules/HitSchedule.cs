namespace GameHost;

/// <summary>The times at which a skill's effect units are delivered, in seconds after the first.</summary>
public static class HitSchedule
{
    /// <summary>
    /// Returns the seconds from the delivery of a skill's first effect unit to that of the given one: by the skill's list of times or, if
    /// it is too short, at even intervals.
    /// </summary>
    public static float ListedDelayFor(this BattleSequenceSkillInfo skill, int index) =>
        skill.HasTimeList() ? skill._intervalTimeList![index] : skill.EvenDelayFor(index);

    public static bool HasTimeList(this BattleSequenceSkillInfo skill) =>
        skill._intervalTimeList is { Count: > 0 } times && times.Count >= skill.Entries.Length;

    /// <summary>
    /// Returns the seconds from the delivery of a skill's first effect unit to that of the given one, at even intervals. Used by combos,
    /// traps and army skills.
    /// </summary>
    public static float EvenDelayFor(this BattleSequenceSkillInfo skill, int index) => skill._intervalTime * index;

    /// <summary>
    /// Whether the effect unit with this index shows its visual effect: only those up to the skill's <c>_sEffectTime</c> do.
    /// </summary>
    public static bool ShowsEffectOf(this BattleSequenceSkillInfo skill, int index) => index <= skill._sEffectTime;
}
