using Lua;

namespace GameHost;

/// <summary>Creates an opponent's corps and weapons from a monster group, or from another player's line-up provided by scripts.</summary>
internal static class OpponentCorpsFactory
{
    private const int WeaponSlots = 4;

    /// <summary>
    /// Creates the corps of a monster group, in the order of their deployment slots. Their troop ids must still be assigned.
    /// </summary>
    public static IEnumerable<CorpsData> CorpsOf(CopyNpcGroupInfo group) =>
        group.MonsIdDic.Where(slot => slot.Value >= 1).Select(slot => new CorpsData(slot.Value, 0, slot.Key, group));

    public static IEnumerable<CorpsData> CorpsOf(LuaTable? lineUp) => ScriptTableHelper.Rows(lineUp, "pvpData").Select(row => new CorpsData
    {
        CorpsId = Int(row, "CorpsId"),
        BaseId = Int(row, "BaseId"),
        PlaceID = Int(row, "PlaceID"),
        Star = Int(row, "Star"),
        Lv = Int(row, "Lv"),
        DoBattle = true,
        Enable = true,
        Loadeded = true,
        baseMonsterFormationData = new BaseMonsterFormationData(),
    });

    /// <summary>
    /// Returns the skill id and the level (see <see cref="SkillUpgradeLevels"/>) of a monster group's four weapons.
    /// Empty weapon slots are included.
    /// </summary>
    public static (int Skill, int PackedLevels)[] WeaponsOf(CopyNpcGroupInfo group) =>
    [
        (group.weapon1, group.weapon1Lv), (group.weapon2, group.weapon2Lv),
        (group.weapon3, group.weapon3Lv), (group.weapon4, group.weapon4Lv),
    ];

    public static (int Skill, int PackedLevels)[] WeaponsOf(LuaTable? lineUp) =>
    [
        .. ScriptTableHelper.Rows(lineUp, "pvpWeaponData").Take(WeaponSlots)
            .Select(row => (Int(row, "weaponSkillId"), SkillUpgradeLevels.Pack(Int(row, "Lv"), Int(row, "AdvLv"), Int(row, "Star")))),
    ];

    public static IEnumerable<WeaponData> CreateWeapons(IEnumerable<(int Skill, int PackedLevels)> slots) =>
        from slot in slots
        where slot.Skill >= 1
        let levels = SkillUpgradeLevels.Unpack(slot.PackedLevels)
        select new WeaponData { SkillId = slot.Skill, Lv = levels.Level, advLv = levels.Break, Star = levels.Star, unLocked = true };

    private static int Int(LuaTable row, string key) => Util.GetLuaTableValue<int>(row, key);
}
