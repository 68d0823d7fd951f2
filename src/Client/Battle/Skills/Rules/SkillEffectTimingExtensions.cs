namespace GameHost;

/// <summary>The times at which a skill's effect units are delivered, in seconds after the first.</summary>
public static class SkillEffectTimingExtensions
{
    /// <summary>
    /// Returns the seconds between the deliveries of a skill's first effect unit and of the one with this index. They come from the skill's
    /// list of times or, if that is too short, from its regular interval.
    /// </summary>
    public static float ListedDelayFor(this BattleSequenceSkillInfo skill, int index) =>
        skill.HasTimeList() ? skill._intervalTimeList![index] : skill.EvenDelayFor(index);

    public static bool HasTimeList(this BattleSequenceSkillInfo skill) =>
        skill._intervalTimeList is { Count: > 0 } times && times.Count >= skill.Entries.Length;

    /// <summary>
    /// Returns the seconds between the deliveries of a skill's first effect unit and of the one with this index, at the skill's regular
    /// interval. For combos, traps and army skills, which ignore the list of times.
    /// </summary>
    public static float EvenDelayFor(this BattleSequenceSkillInfo skill, int index) => skill._intervalTime * index;

    /// <summary>
    /// Whether the visual effect of the skill's effect unit with this index is shown.
    /// Effect units after the index <c>_sEffectTime</c> have none.
    /// </summary>
    public static bool ShowsEffectOf(this BattleSequenceSkillInfo skill, int index) => index <= skill._sEffectTime;
}
