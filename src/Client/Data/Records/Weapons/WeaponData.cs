namespace GameHost;

/// <summary>One weapon of the player; four of them go into a battle.</summary>
public sealed class WeaponData
{
    [Key("id")] public int WeaponId;
    [Key("ownerId")] public int OwnerId;
    [Key("baseWeaponId")] public int BaseId;
    [Key("part1")] public int PartId1;
    [Key("part2")] public int PartId2;
    [Key("part3")] public int PartId3;
    [Key("part4")] public int PartId4;
    [Key("part5")] public int PartId5;
    [Key("part6")] public int PartId6;
    [Key("star")] public int Star;
    [Key("unLocked")] public bool unLocked;

    /// <summary>The skill that comes with it.</summary>
    public int SkillId;

    [Key("lv")] public int Lv;
    [Key("advLv")] public int advLv;
    [Key("power")] public int power;
    [Key("totalpower")] public int totalpower;

    /// <summary>Kept for the scripts.</summary>
    public int isUnLocked;
}
