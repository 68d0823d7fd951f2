namespace GameHost;

/// <summary>Which corps can go into the next battle.</summary>
public sealed partial class CorpsDataManager
{
    private readonly TowerSurvivors survivors = new();

    public void OnUpdateWin_MagicBattleData(int battleType)
    {
        if (battleType == BattleTypes.MagicTower)
            survivors.Read();
    }

    /// <summary>Makes the corps of one side ready for a battle; in the tower those that fell before stay out.</summary>
    public void UpdateCorpsData(int camp, int battleType)
    {
        var army = camp == (int)Camp.Self ? own.Corps.Records.Values : (IEnumerable<CorpsData>)opponentCorps;
        foreach (var corps in army)
            (corps.DoBattle, corps.Enable, corps.Loadeded) = (false, true, true);
        if (battleType == BattleTypes.MagicTower)
            survivors.DisableFallen(army, camp);
    }
}
