namespace GameHost;

/// <summary>Who leads the two armies, and with which weapons and heroes.</summary>
public sealed partial class BattleResourcesManager
{
    private List<WeaponData>? enemyWeapons = [];
    private RoleData? enemyLord = new();

    private static RoleData? OwnLord => Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData();

    public LordStruct GetLordStruct(int nCamp) => (nCamp == (int)Camp.Self ? OwnLord : enemyLord) is { } lord
        ? new() { m_power = lord.Strong, m_def = lord.Leadership, m_Intelligence = lord.Intelligence, m_mdef = lord.Knowledge }
        : default;

    /// <summary>The level of a lord who is not known stays as it was given.</summary>
    public void GetBothLv(ref int myLv, ref int enemyLv) => (myLv, enemyLv) = (OwnLord?.Level ?? myLv, enemyLord?.Level ?? enemyLv);

    /// <summary>A list of the caller's own: what a battle adds to it does not reach the player's weapons.</summary>
    public List<WeaponData>? GetListWeaponData(int nCamp) => nCamp == (int)Camp.Self
        ? Facade.GetManager<WeaponDataManager>(ManagerName.WeaponDataManager)?.getListWeaponData().ToList()
        : enemyWeapons?.ToList();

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
