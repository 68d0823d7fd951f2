namespace GameHost;

/// <summary>The player's weapons and their parts, and which of them unlock a skill together.</summary>
public sealed class WeaponDataManager : Manager
{
    private readonly ServerList<WeaponData> weapons;
    private readonly ServerList<WeaponPartData> parts = new(p => p.WeaponPartId);

    private ConfigManager config = null!;

    public WeaponDataManager() => weapons = new ServerList<WeaponData>(w => w.WeaponId) { Read = ReadWeapon };

    public List<WeaponData> getListWeaponData() => weapons.Records;

    public WeaponData? getListWeaponDataById(int weaponId) => weapons.ById(weaponId);

    public WeaponData? getListWeaponDataByBaseId(int baseId) => weapons.Records.Find(w => w.BaseId == baseId);

    public WeaponData? getListWeaponDataByBaseSkillId(int skillId) => weapons.Records.Find(w => w.SkillId == skillId);

    public List<WeaponPartData> getListWeaponPartData() => parts.Records;

    public WeaponPartData? getListWeaponPartDataById(int partId) => parts.ById(partId);

    /// <summary>Adds the combinations that four weapon skills unlock to the list.</summary>
    public void getWeaponComboBySkillId(ref List<WeaponComboData>? combos, int skill1, int skill2, int skill3, int skill4)
    {
        int[] carried = [skill1, skill2, skill3, skill4];
        AddCombos(ref combos, carried, (combo, place) => combo.Skill(place), [.. carried.Select(getListWeaponDataByBaseSkillId)]);
    }

    /// <summary>Adds the combinations that lead to this skill to the list.</summary>
    public void getWeaponComboBySkillId(int comboSkill, ref List<BaseWeaponComboInfo>? combos)
    {
        combos ??= [];
        combos.AddRange(config.getBaseWeaponComboInfo().Values.Where(c => c.comboskill == comboSkill));
    }

    /// <summary>Adds the combinations that four weapons unlock to the list; they are named by their own ids (1) or by their kinds (2).</summary>
    public void getWeaponComboById(ref List<WeaponComboData>? combos, int idKind, int id1, int id2, int id3, int id4)
    {
        int[] ids = [id1, id2, id3, id4];
        WeaponData?[] held = idKind switch
        {
            1 => [.. ids.Select(getListWeaponDataById)],
            2 => [.. ids.Select(getListWeaponDataByBaseId)],
            _ => [],
        };
        int[] kinds = idKind == 2 ? ids : [.. held.Select(w => w?.BaseId ?? 0)];
        AddCombos(ref combos, kinds, (combo, place) => combo.Weapon(place), held);
    }

    protected override void OnCreate()
    {
        config = InstanceManager.Config;
        ServerMessages.Listen(150, data =>
        {
            weapons.Replace(data["weapons"]);
            parts.Replace(data["weaponParts"]);
        });
        ServerMessages.Listen(153, data => parts.Apply(data, "weaponPart"));
        ServerMessages.Listen(154, data => weapons.Apply(data, "weapon"));
    }

    private void ReadWeapon(WeaponData weapon, IRecordSource item, bool isNew)
    {
        Fields<WeaponData>.Read(weapon, item);
        if (isNew)
            weapon.SkillId = config.getBaseWeaponInfoById(weapon.BaseId)?.nSkill ?? 0;
    }

    /// <summary>A combination needs all that it names. Its star is the lowest of the weapons behind it.</summary>
    private void AddCombos(ref List<WeaponComboData>? combos, int[] carried, Func<BaseWeaponComboInfo, int, int> needed, WeaponData?[] held)
    {
        combos ??= [];
        var star = held.Select(w => w?.Star ?? 0).Where(s => s > 0).DefaultIfEmpty().Min();
        foreach (var combo in config.getBaseWeaponComboInfo().Values)
            if (Enumerable.Range(1, 4).Select(place => needed(combo, place)).All(need => need <= 0 || carried.Contains(need)))
                combos.Add(new WeaponComboData { ComboInfo = combo, Star = star });
    }
}
