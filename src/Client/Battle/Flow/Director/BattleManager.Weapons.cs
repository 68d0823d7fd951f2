/*
 * Gathers the weapon skills that each camp takes into a fight and prepares the scene objects of
 * the hero's skill. InitWeaponAndGod fills the weapon lists and the skill ids in the shared input;
 * the player's part goes through EquipPlayer, which asks the scripts for the chosen weapons and
 * hero. LoadResGodSkillExt then takes that hero's objects from the pool and parks them inactive,
 * so it has to run after the hero is chosen and the pool is filled.
 */
using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>The weapons of the two commanders, and the player's hero.</summary>
public sealed partial class BattleManager
{
    private const int WeaponSlots = 4;

    /// <summary>Light for the hero's skill; inactive and attached to the camera until the skill is used.</summary>
    public SceneObject? m_Light_God;

    private List<WeaponData> myWeaponData = [];
    private List<WeaponData> otherWeaponData = [];
    private SceneObject? godSkillCutInObject;
    private SceneObject? godSkillObject;
    private int godSkillId;

    public SceneObject? GetLight_God() => m_Light_God;

    public SceneObject? GetGodEffectPoint() => Owner.Child("GodEffectPoint");

    public SceneObject? GetGodPrefabObject(string name) => pools.GetGodPrefabFromPool(name);

    /// <summary>
    /// Returns the ids of the combo skills that certain weapons unlock together. <paramref name="weaponSkills"/> contains the skill id of
    /// each weapon; only the first four count.
    /// </summary>
    private static IEnumerable<int> FindComboSkills(List<int> weaponSkills)
    {
        List<WeaponComboData>? combos = [];
        // Four zeros are appended so that the four reads below stay in range with fewer weapons:
        // two skills a and b give a, b, 0, 0 for the lookup.
        int[] skills = [.. weaponSkills, .. new int[WeaponSlots]];
        // Without a weapon manager the list stays empty and no combo is found.
        Facade.GetManager<WeaponDataManager>(ManagerName.WeaponDataManager)
            ?.getWeaponComboBySkillId(ref combos, skills[0], skills[1], skills[2], skills[3]);
        return combos!.Select(combo => combo.ComboInfo!.comboskill).Where(skill => skill > 0);
    }

    /// <summary>
    /// Own equips only the player, Enemy only collects the enemy's unlocked skills, and BothCamps
    /// does both. The player comes first because EquipPlayer also empties the enemy's id list,
    /// which would discard ids added before it.
    /// </summary>
    private void InitWeaponAndGod(int nCamp)
    {
        (myWeaponData, otherWeaponData) = (input.GetListWeaponData(Own) ?? [], input.GetListWeaponData(Enemy) ?? []);
        if (nCamp != Enemy)
            EquipPlayer();
        if (nCamp == Own)
            return;
        var skills = otherWeaponData.Where(weapon => weapon.unLocked).Select(weapon => weapon.SkillId).ToList();
        input.m_EnemyUseWeaponID.AddRange([.. skills, .. FindComboSkills(skills)]);
    }

    private void EquipPlayer()
    {
        input.m_SelfUseWeaponID.Clear();
        input.m_EnemyUseWeaponID.Clear();
        InstanceManager.Lua.DoString("GlobalFunc:UpdateSequenceSkillsData()");
        using var chosen = ScriptTableHelper.CallForTable("GlobalFunc", "GetSequenceSkillsData");
        // Without a table from the scripts, both id lists stay empty and the current hero is
        // unchanged.
        if (chosen is null)
            return;
        // A hero id above 0 from a special battle takes precedence over the scripts' choice. In
        // Arena and Rivals battles neither is stored.
        var hero = input.SpecialBattle is { godID: > 0 } special ? special.godID : Util.GetLuaTableValue<int>(chosen, "god");
        if (hero > 0 && input.BattleType is not (BattleTypeIds.Arena or BattleTypeIds.Rivals))
            input.m_CurGodId = hero;
        var slots = input.PresetWeapons is { Count: > 0 } lent ? lent : Chosen(chosen);
        // Empty slots are dropped from the usable ids but keep their position in the combo lookup:
        // slots 7, 0, 9 add 7 and 9, while the lookup receives 7, 0, 9, 0.
        input.m_SelfUseWeaponID.AddRange([.. slots.Where(skill => skill > 0), .. FindComboSkills(slots)]);

        static List<int> Chosen(LuaTable chosen) =>
            [.. (Util.GetLuaTableValue<object[]>(chosen, "skillsData") ?? []).Select(Util.ConvertScriptValue<int>)];
    }

    private void LoadResGodSkillExt(int godId)
    {
        if (godId < 1 || m_ConfigManager.getBaseHeroInfoById(godId) is not { } hero || GetGodEffectPoint() is not { } point)
            return;
        godSkillCutInObject = LoadInactive(hero.resourse1Perfabs, point);
        godSkillObject = LoadInactive(hero.resourse2Perfabs, point);
        // The id is recorded only if the skill object was found, so it keeps its former value
        // otherwise.
        if (godSkillObject is not null)
            godSkillId = godId;
        m_Light_God = LoadInactive(hero.resourse3Perfabs, Camera.Main?.Owner);
        m_Light_God?.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// Returns null when the name is empty or the pool has no such object; callers must allow for
    /// that.
    /// </summary>
    private SceneObject? LoadInactive(string? name, SceneObject? parent)
    {
        if (string.IsNullOrEmpty(name) || GetGodPrefabObject(name) is not { } parked)
            return null;
        parked.Name = name;
        parked.Parent = parent;
        parked.LocalPosition = Vector3.Zero;
        parked.Active = false;
        return parked;
    }
}
