namespace GameHost;

/// <summary>The lords of the two armies, with their weapons and heroes.</summary>
public sealed partial class BattleResourcesManager
{
    private List<WeaponData>? enemyWeapons = [];
    private RoleData? enemyLord = new();

    /// <summary>Weapon skills that a special battle gives the player, in order of their slots; otherwise empty.</summary>
    public List<int> PresetWeapons => SpecialBattle?.specialBattlesWeaponDataInfoList?.ConvertAll(weapon => weapon.weaponid) ?? [];

    private static RoleData? OwnLord => Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData();

    public LordStruct GetLordStruct(int nCamp) => (nCamp == (int)Camp.Self ? OwnLord : enemyLord) is { } lord
        ? new() { m_power = lord.Strong, m_def = lord.Leadership, m_Intelligence = lord.Intelligence, m_mdef = lord.Knowledge }
        : default;

    /// <summary>Gets the levels of both lords. The value of an unknown lord is left unchanged.</summary>
    public void GetBothLv(ref int myLv, ref int enemyLv) => (myLv, enemyLv) = (OwnLord?.Level ?? myLv, enemyLord?.Level ?? enemyLv);

    /// <summary>Returns a new list. The player's list includes weapons that are only lent for this battle.</summary>
    public List<WeaponData>? GetListWeaponData(int nCamp)
    {
        if (nCamp != (int)Camp.Self)
            return enemyWeapons?.ToList();
        var owned = Facade.GetManager<WeaponDataManager>(ManagerName.WeaponDataManager)?.getListWeaponData() ?? [];
        return [.. owned, .. OpponentCorpsFactory.CreateWeapons(PresetWeapons.Select(skill => (skill, SkillUpgradeLevels.Pack(1, 1, 0))))];
    }

    /// <summary>The player's heroes; null for the enemy, which has none.</summary>
    public Dictionary<int, GodData>? GetGodData(int nCamp)
    {
        if (nCamp != (int)Camp.Self || Facade.GetManager<GodsDataManager>(ManagerName.GodsDataManager) is not { } heroes)
            return null;
        foreach (var hero in heroes.GetGodsData().Values)
            hero.MainSkillLv = heroes.MainSkillLv;
        return heroes.GetGodsData();
    }
}
