using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Opponents and reinforcements: another player's army, a stage's monster group, or a line-up stored by scripts.</summary>
public sealed partial class CorpsDataManager
{
    public CorpsData? getEnemyCorpsDataById(int corpsId) => enemy.Corps.ById(corpsId);

    public SoldierData? getEnemySoldierDataById(int soldierId) => enemy.Soldiers.ById(soldierId);

    /// <summary>Reinforcements of the player that are present from the start of the battle; null if there are none.</summary>
    public List<CorpsData>? getReliefTroopsCorpsDataList() => FirstRelief?._corpsDatas;

    private static BattleAwaitIrdersRelierfTroop? FirstRelief =>
        BattleReliefTroopsManager.Instance.SelfEmReliefTroopsCorpsDataList.FirstOrDefault();

    private void ReadArenaOpponent(JsonObject data)
    {
        BattleResourcesManager.Instance.ServerRandomNum = data["battleRandom"] is null ? 0 : data.Required<int>("battleRandom");
        ReadOpponent(data, "isNpc", "soldiers", "soulHearts");
    }

    private void ReadOpponent(JsonObject data, string npcKey, string soldiersKey, string soulHeartsKey)
    {
        if (data.Required<bool>(npcKey))
            enemy.Clear();
        else
            enemy.Replace(data, soldiersKey, soulHeartsKey);
    }
}
