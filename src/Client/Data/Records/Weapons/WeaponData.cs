namespace GameHost;

/// <summary>A weapon of the player. Up to four are used in a battle.</summary>
public sealed class WeaponData
{
    [SourceKey("id")] public int WeaponId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("baseWeaponId")] public int BaseId;
    [SourceKey("part1")] public int PartId1;
    [SourceKey("part2")] public int PartId2;
    [SourceKey("part3")] public int PartId3;
    [SourceKey("part4")] public int PartId4;
    [SourceKey("part5")] public int PartId5;
    [SourceKey("part6")] public int PartId6;
    [SourceKey("star")] public int Star;
    [SourceKey("unLocked")] public bool unLocked;

    /// <summary>Skill granted by the weapon.</summary>
    public int SkillId;

    [SourceKey("lv")] public int Lv;
    [SourceKey("advLv")] public int advLv;
    [SourceKey("power")] public int power;
    [SourceKey("totalpower")] public int totalpower;

    /// <summary>Unused here; kept for scripts.</summary>
    public int isUnLocked;
}
