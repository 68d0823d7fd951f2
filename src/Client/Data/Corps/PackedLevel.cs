namespace GameHost;

/// <summary>
/// Level, break (or intensify) level and star of a skill or weapon in one number, three digits each, the level last.
/// Below 1 the skill is not learned.
/// </summary>
public readonly record struct PackedLevel(int Level, int Break, int Star)
{
    private const int Place = 1000;

    public static int Pack(int level, int breakLevel, int star) => level + breakLevel * Place + star * Place * Place;

    public static PackedLevel Unpack(int packed) =>
        packed < 1 ? default : new PackedLevel(packed % Place, packed / Place % Place, packed / (Place * Place) % Place);
}
