namespace GameHost;

/// <summary>A cast that has been accepted, with its times in seconds.</summary>
/// <param name="Sid">The id that was asked for; an id outside the skill book casts the addition skill.</param>
/// <param name="Chosen">The entry of the addition skill whose chance came up, or a negative number.</param>
/// <param name="Pace">What the skill's times are divided by: the action speed for an addition, else 1.</param>
public readonly record struct SkillCast(BattleSequenceSkillInfo Skill, int Sid, CUnit Target, int Chosen = -1, float Pace = 1f)
{
    public SkillsType Type => (SkillsType)Skill._utype;

    public bool IsAddition => Type == SkillsType.Initiative_Addition;

    public bool HasClip => Skill._actionName.IsResourceName();

    /// <summary>The first part of the action; the immunity begins after it.</summary>
    public float WindUp => Skill._actionTime_1 / Pace;

    /// <summary>The rest of the action.</summary>
    public float Release { get; init; } = Skill._actionTime_2 / Pace;

    /// <summary>What follows the action, for the kinds that have such a part.</summary>
    public float Recovery => Skill._actionTime_3 / Pace;

    public float ImmuneTime { get; init; } = Skill._actionTime_2 / Pace;

    public float FirstEntryTime => Skill._delay_logic / Pace;

    public float Interval => Skill._intervalTime / Pace;

    /// <summary>When an entry falls due. Listed times keep their own pace.</summary>
    public float TimeOfEntry(int entry, bool evenly) =>
        FirstEntryTime + (!evenly && Skill.ListsTimes() ? Skill.ListedDelayFor(entry) : Interval * entry);
}
