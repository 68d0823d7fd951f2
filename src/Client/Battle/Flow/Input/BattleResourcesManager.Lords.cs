namespace GameHost;

/// <summary>Who leads the two armies, and with which weapons and heroes.</summary>
public sealed partial class BattleResourcesManager
{
    private List<WeaponData>? enemyWeapons = [];
    private RoleData? enemyLord = new();

    /// <summary>The skills of the weapons that a special battle gives the player, place by place.</summary>
    public List<int> GivenWeapons => SpecialBattle?.specialBattlesWeaponDataInfoList?.ConvertAll(weapon => weapon.weaponid) ?? [];

    private static RoleData? OwnLord => Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData();

    public LordStruct GetLordStruct(int nCamp) => (nCamp == (int)Camp.Self ? OwnLord : enemyLord) is { } lord
        ? new() { m_power = lord.Strong, m_def = lord.Leadership, m_Intelligence = lord.Intelligence, m_mdef = lord.Knowledge }
        : default;

    /// <summary>The level of a lord who is not known stays as it was given.</summary>
    public void GetBothLv(ref int myLv, ref int enemyLv) => (myLv, enemyLv) = (OwnLord?.Level ?? myLv, enemyLord?.Level ?? enemyLv);

    /// <summary>A list of the caller's own. The player's also has those that are lent to him, which never become his.</summary>
    public List<WeaponData>? GetListWeaponData(int nCamp)
    {
        if (nCamp != (int)Camp.Self)
            return enemyWeapons?.ToList();
        var owned = Facade.GetManager<WeaponDataManager>(ManagerName.WeaponDataManager)?.getListWeaponData() ?? [];
        return [.. owned, .. OpponentFactory.CreateWeapons(GivenWeapons.Select(skill => (skill, PackedLevel.Pack(1, 1, 0))))];
    }

    /// <summary>Only the player has heroes.</summary>
    public Dictionary<int, GodData>? GetGodData(int nCamp)
    {
        if (nCamp != (int)Camp.Self || Facade.GetManager<GodsDataManager>(ManagerName.GodsDataManager) is not { } heroes)
            return null;
        foreach (var hero in heroes.GetGodsData().Values)
            hero.MainSkillLv = heroes.MainSkillLv;
        return heroes.GetGodsData();
    }
}
