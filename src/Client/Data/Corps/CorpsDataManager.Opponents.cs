using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Whom the player's army meets: a real opponent, a stage's group of monsters, or a line-up that the scripts hold.</summary>
public sealed partial class CorpsDataManager
{
    public CorpsData? getEnemyCorpsDataById(int corpsId) => enemy.Corps.ById(corpsId);

    public SoldierData? getEnemySoldierDataById(int soldierId) => enemy.Soldiers.ById(soldierId);

    /// <summary>The corps that help the player from the start; null when none do.</summary>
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
