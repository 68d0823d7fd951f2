using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Whom the player's army meets: a real opponent, a stage's group of monsters, or a line-up that the scripts hold.</summary>
public sealed partial class CorpsDataManager
{
    private readonly List<CorpsData> opponentCorps = [];
    private readonly List<WeaponData> opponentWeapons = [];

    public List<CorpsData> getCorpsOppDataList() => opponentCorps;

    public List<WeaponData> getWeaponOppDataList() => opponentWeapons;

    public Dictionary<int, CorpsData> getEnemyDictionaryCorpsData() => enemy.Corps.Records;

    public Dictionary<int, CorpsEquipData> getEnemyDictionaryCorpsEquipData() => enemy.Equips.Records;

    public CorpsData? getEnemyCorpsDataById(int corpsId) => enemy.Corps.ById(corpsId);

    public SoldierData? getEnemySoldierDataById(int soldierId) => enemy.Soldiers.ById(soldierId);

    public CorpsEquipData? getEnemyCorpsEquipDataById(int equipId) => enemy.Equips.ById(equipId);

    public void clearEnemyCorpsData() => enemy.Corps.Records.Clear();

    public void clearEnemySoldierData() => enemy.Soldiers.Records.Clear();

    public void clearEnemyCorpsEquipData() => enemy.Equips.Records.Clear();

    public void clearEnemyCorpsSoulHeartsData() => enemy.SoulHearts.Records.Clear();

    public void addEnemyCorpsData(CorpsData data) => enemy.Corps.Records[data.CorpsId] = data;

    public void addEnemySoldierData(SoldierData data) => enemy.Soldiers.Records[data.SoldierId] = data;

    public void addEnemyCorpsEquipData(CorpsEquipData data) => enemy.Equips.Records[data.EquipId] = data;

    public void addEnemyCorpsSoulHeartsData(CorpsSoulHeartsData data) => enemy.SoulHearts.Records[data.SoulHeartId] = data;

    /// <summary>Makes the opponent of the next battle: the line-up of another player, or a group of monsters.</summary>
    public void OnUpdateCorpsOppDataList(int groupId, int battleType, int isAI)
    {
        if (config.GetCopyNPCGroupInfo(groupId) is not { } group)
            return;
        opponentCorps.Clear();
        opponentWeapons.Clear();
        if (battleType == BattleTypes.Arena || (battleType != BattleTypes.Rivals && isAI == 1))
            AddLineUp();
        else
            AddMonsters(group);
        BattleResourcesManager.Number(opponentCorps, BattleResourcesManager.Other_Tid);
    }

    public void OnUpdateReliefTroopsCorpData(int groupId, int battleType)
    {
        var relief = BattleReliefTroopsManager.Instance;
        relief.ClearCorpsDataList();
        if (config.GetCopyNPCGroupInfo(groupId) is { } group)
            relief.InitReliefTroopsData(group.reliefTroops);
    }

    /// <summary>The corps that help the player from the start; null when none do.</summary>
    public List<CorpsData>? getReliefTroopsCorpsDataList() => FirstRelief?._corpsDatas;

    public int getEmReliefTroopsTalkId() => FirstRelief?._talkId ?? -1;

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

    private void AddMonsters(CopyNpcGroupInfo group)
    {
        opponentCorps.AddRange(Opponents.CorpsOf(group));
        if (opponentCorps.Count > 0)
            AddWeapons(Opponents.WeaponsOf(group));
    }

    private void AddLineUp()
    {
        using var lineUp = ScriptConfig.Ask("GlobalFunc", "GetPvpEmbattleData");
        opponentCorps.AddRange(Opponents.CorpsOf(lineUp));
        AddWeapons(Opponents.WeaponsOf(lineUp));
    }

    /// <summary>As the screens show them, all weapons of an opponent have the level of the first.</summary>
    private void AddWeapons((int Skill, int Level)[] places) =>
        opponentWeapons.AddRange(Opponents.Arm(places.Select(place => (place.Skill, places[0].Level))));
}
