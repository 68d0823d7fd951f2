namespace GameHost;

/// <summary>A weapon of the player. Up to four are used in a battle.</summary>
public sealed class WeaponData
{
    [RecordFieldKey("id")] public int WeaponId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("baseWeaponId")] public int BaseId;
    [RecordFieldKey("part1")] public int PartId1;
    [RecordFieldKey("part2")] public int PartId2;
    [RecordFieldKey("part3")] public int PartId3;
    [RecordFieldKey("part4")] public int PartId4;
    [RecordFieldKey("part5")] public int PartId5;
    [RecordFieldKey("part6")] public int PartId6;
    [RecordFieldKey("star")] public int Star;
    [RecordFieldKey("unLocked")] public bool unLocked;

    /// <summary>Skill granted by the weapon.</summary>
    public int SkillId;

    [RecordFieldKey("lv")] public int Lv;
    [RecordFieldKey("advLv")] public int advLv;
    [RecordFieldKey("power")] public int power;
    [RecordFieldKey("totalpower")] public int totalpower;

    /// <summary>Unused here; kept for scripts.</summary>
    public int isUnLocked;
}
