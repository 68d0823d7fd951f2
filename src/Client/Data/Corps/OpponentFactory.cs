using Lua;

namespace GameHost;

/// <summary>
/// Makes an opponent's corps and weapons, from a group of monsters or from another player's line-up as the scripts give it.
/// </summary>
internal static class OpponentFactory
{
    private const int WeaponSlots = 4;

    /// <summary>The corps of a group, place by place. Troop numbers are the caller's to give.</summary>
    public static IEnumerable<CorpsData> CorpsOf(CopyNpcGroupInfo group) =>
        group.MonsIdDic.Where(place => place.Value >= 1).Select(place => new CorpsData(place.Value, 0, place.Key, group));

    public static IEnumerable<CorpsData> CorpsOf(LuaTable? lineUp) => ScriptTableReader.Rows(lineUp, "pvpData").Select(row => new CorpsData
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

    /// <summary>The skill and the packed level of each place for a weapon, empty ones included.</summary>
    public static (int Skill, int Level)[] WeaponsOf(CopyNpcGroupInfo group) =>
    [
        (group.weapon1, group.weapon1Lv), (group.weapon2, group.weapon2Lv),
        (group.weapon3, group.weapon3Lv), (group.weapon4, group.weapon4Lv),
    ];

    public static (int Skill, int Level)[] WeaponsOf(LuaTable? lineUp) =>
    [
        .. ScriptTableReader.Rows(lineUp, "pvpWeaponData").Take(WeaponSlots)
            .Select(row => (Int(row, "weaponSkillId"), PackedLevel.Pack(Int(row, "Lv"), Int(row, "AdvLv"), Int(row, "Star")))),
    ];

    public static IEnumerable<WeaponData> CreateWeapons(IEnumerable<(int Skill, int Level)> slots) =>
        from place in slots
        where place.Skill >= 1
        let level = PackedLevel.Unpack(place.Level)
        select new WeaponData { SkillId = place.Skill, Lv = level.Level, advLv = level.Break, Star = level.Star, unLocked = true };

    private static int Int(LuaTable row, string key) => Util.GetLuaTableValue<int>(row, key);
}
