namespace GameHost;

/// <summary>An accepted cast and its timing. All times are in seconds.</summary>
/// <param name="Sid">The requested skill id; the addition skill is cast if the unit does not know this id.</param>
/// <param name="AdditionIndex">Index of the rolled effect unit of the addition skill; negative if none.</param>
/// <param name="SpeedFactor">Divisor of the skill's times: the unit's action speed for an addition skill, otherwise 1.</param>
public readonly record struct SkillCastPlan(
    BattleSequenceSkillInfo Skill, int Sid, CUnit Target, int AdditionIndex = -1, float SpeedFactor = 1f)
{
    public SkillsType Type => (SkillsType)Skill._utype;

    public bool IsAddition => Type == SkillsType.Initiative_Addition;

    public bool HasClip => Skill._actionName.IsResourceName();

    /// <summary>
    /// Seconds that the first of the three parts of a cast's action takes. Usually, the immunity that the skill grants starts after it.
    /// </summary>
    public float WindUp => Skill._actionTime_1 / SpeedFactor;

    /// <summary>Seconds that the second of the three parts of a cast's action takes.</summary>
    public float Release { get; init; } = Skill._actionTime_2 / SpeedFactor;

    /// <summary>Seconds that the last of the three parts of a cast's action takes. Only some unit types use it.</summary>
    public float Recovery => Skill._actionTime_3 / SpeedFactor;

    public float ImmuneTime { get; init; } = Skill._actionTime_2 / SpeedFactor;

    public float FirstDeliveryTime => Skill._delay_logic / SpeedFactor;

    public float Interval => Skill._intervalTime / SpeedFactor;

    /// <summary>
    /// Returns how many seconds after the start of the cast an effect unit is delivered.
    /// Times listed by the skill are not divided by <see cref="SpeedFactor"/>.
    /// </summary>
    /// <param name="effectIndex">Index of the effect unit in the skill.</param>
    /// <param name="evenly">Whether to deliver at even intervals, even if the skill lists a time for each effect unit.</param>
    public float DeliveryTimeOf(int effectIndex, bool evenly) =>
        FirstDeliveryTime + (!evenly && Skill.HasTimeList() ? Skill.ListedDelayFor(effectIndex) : Interval * effectIndex);
}
