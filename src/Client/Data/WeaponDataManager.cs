namespace GameHost;

/// <summary>The player's weapons, their parts, and the combinations that unlock additional skills.</summary>
public sealed class WeaponDataManager : Manager
{
    private readonly ServerSyncedRecordList<WeaponData> weapons;
    private readonly ServerSyncedRecordList<WeaponPartData> parts = new(p => p.WeaponPartId);

    public WeaponDataManager() => weapons = new ServerSyncedRecordList<WeaponData>(w => w.WeaponId) { Read = ReadWeapon };

    private static ConfigManager Config => InstanceManager.Config;

    public List<WeaponData> getListWeaponData() => weapons.Records;

    public WeaponData? getListWeaponDataById(int weaponId) => weapons.ById(weaponId);

    public WeaponData? getListWeaponDataByBaseId(int baseId) => weapons.Records.Find(w => w.BaseId == baseId);

    public WeaponData? getListWeaponDataByBaseSkillId(int skillId) => weapons.Records.Find(w => w.SkillId == skillId);

    public List<WeaponPartData> getListWeaponPartData() => parts.Records;

    public WeaponPartData? getListWeaponPartDataById(int partId) => parts.ById(partId);

    /// <summary>Adds the combinations unlocked by four weapon skills to the list.</summary>
    public void getWeaponComboBySkillId(ref List<WeaponComboData>? combos, int skill1, int skill2, int skill3, int skill4)
    {
        int[] skills = [skill1, skill2, skill3, skill4];
        AddCombos(ref combos, skills.Select(skill => (skill, getListWeaponDataByBaseSkillId(skill)?.Star ?? 0)), combo => combo.Skills);
    }

    /// <summary>Adds the combinations that unlock this skill to the list.</summary>
    public void getWeaponComboBySkillId(int comboSkill, ref List<BaseWeaponComboInfo>? combos)
    {
        combos ??= [];
        combos.AddRange(Config.getBaseWeaponComboInfo().Values.Where(c => c.comboskill == comboSkill));
    }

    /// <summary>Adds the combinations unlocked by four weapons to the list. With idKind 1 these are weapon ids, with 2 base ids.</summary>
    public void getWeaponComboById(ref List<WeaponComboData>? combos, int idKind, int id1, int id2, int id3, int id4)
    {
        int[] ids = [id1, id2, id3, id4];
        AddCombos(ref combos, idKind switch
        {
            1 => ids.Select(getListWeaponDataById).OfType<WeaponData>().Select(weapon => (weapon.BaseId, weapon.Star)),
            2 => ids.Select(kind => (kind, getListWeaponDataByBaseId(kind)?.Star ?? 0)),
            _ => [],
        }, combo => combo.Weapons);
    }

    protected override void OnCreate()
    {
        ServerMessageSubscriptions.Listen(ServerMessageIds.Weapons, data =>
        {
            weapons.Replace(data["weapons"]);
            parts.Replace(data["weaponParts"]);
        });
        ServerMessageSubscriptions.Listen(ServerMessageIds.WeaponPartChanged, data => parts.Apply(data, "weaponPart"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.WeaponChanged, data => weapons.Apply(data, "weapon"));
    }

    private void ReadWeapon(WeaponData weapon, IRecordFieldSource item, bool isNew)
    {
        RecordReader<WeaponData>.Read(weapon, item);
        if (isNew)
            weapon.SkillId = Config.getBaseWeaponInfoById(weapon.BaseId)?.nSkill ?? 0;
    }

    /// <summary>
    /// Adds the weapon combinations whose required weapons are all among the carried ones. A combination's star rank is the lowest of its
    /// weapons, ignoring weapons without stars.
    /// </summary>
    private void AddCombos(
        ref List<WeaponComboData>? combos, IEnumerable<(int Id, int Star)> carriedWeapons,
        Func<BaseWeaponComboInfo, IEnumerable<int>> requiredWeapons)
    {
        combos ??= [];
        var starOf = carriedWeapons.DistinctBy(weapon => weapon.Id).ToDictionary();
        foreach (var combo in Config.getBaseWeaponComboInfo().Values)
        {
            var needs = requiredWeapons(combo);
            if (!needs.All(starOf.ContainsKey))
                continue;
            var stars = needs.Select(need => starOf[need]).Where(star => star > 0);
            combos.Add(new WeaponComboData { ComboInfo = combo, Star = stars.DefaultIfEmpty().Min() });
        }
    }
}
