namespace GameHost;

/// <summary>An accepted cast and its timing. All times are in seconds.</summary>
/// <param name="Sid">The requested skill id; the addition skill is cast if the unit does not know this id.</param>
/// <param name="AdditionIndex">Index of the rolled effect unit of the addition skill; negative if none.</param>
/// <param name="SpeedFactor">Divisor of the skill's times: the unit's action speed for an addition skill, otherwise 1.</param>
public readonly record struct SkillCast(BattleSequenceSkillInfo Skill, int Sid, CUnit Target, int AdditionIndex = -1,
    float SpeedFactor = 1f)
{
    public SkillsType Type => (SkillsType)Skill._utype;

    public bool IsAddition => Type == SkillsType.Initiative_Addition;

    public bool HasClip => Skill._actionName.IsResourceName();

    /// <summary>Duration of the first part of the action. The unit's immunity starts when this part ends.</summary>
    public float WindUp => Skill._actionTime_1 / SpeedFactor;

    /// <summary>Duration of the second part of the action.</summary>
    public float Release { get; init; } = Skill._actionTime_2 / SpeedFactor;

    /// <summary>Duration of the third part of the action, used only by some unit types.</summary>
    public float Recovery => Skill._actionTime_3 / SpeedFactor;

    public float ImmuneTime { get; init; } = Skill._actionTime_2 / SpeedFactor;

    public float FirstDeliveryTime => Skill._delay_logic / SpeedFactor;

    public float Interval => Skill._intervalTime / SpeedFactor;

    /// <summary>
    /// Returns the time from the start of the cast to the delivery of an effect unit. Times listed by the skill are not divided by
    /// <see cref="SpeedFactor"/>.
    /// </summary>
    /// <param name="effectIndex">Index of the effect unit in the skill.</param>
    /// <param name="evenly">Whether to ignore the times that the skill lists, and to deliver at even intervals.</param>
    public float DeliveryTimeOf(int effectIndex, bool evenly) =>
        FirstDeliveryTime + (!evenly && Skill.HasTimeList() ? Skill.ListedDelayFor(effectIndex) : Interval * effectIndex);
}
