namespace GameHost;

/// <summary>
/// Level, break (or intensify) level and star of a skill or weapon. They are stored packed into one decimal number of three digits each,
/// with the level last. A packed number below 1 means that the skill is not learned.
/// </summary>
public readonly record struct SkillUpgradeLevels(int Level, int Break, int Star)
{
    private const int Base = 1000;

    public static int Pack(int level, int breakLevel, int star) => level + breakLevel * Base + star * Base * Base;

    public static SkillUpgradeLevels Unpack(int packed) =>
        packed < 1 ? default : new SkillUpgradeLevels(packed % Base, packed / Base % Base, packed / (Base * Base) % Base);
}
