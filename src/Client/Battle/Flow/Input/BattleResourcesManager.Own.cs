using Engine;
using Lua;

namespace GameHost;

/// <summary>Whom the player sends into the battle: corps of his own, those that a special battle gives him, and those who help.</summary>
public sealed partial class BattleResourcesManager
{
    /// <summary>The corps of a special battle know the skills below this place.</summary>
    private const int SpecialSkillLock = 6;

    private uint nextOwnTid = Own_Tid;

    /// <summary>The armies that are given in this battle; null when the player chooses his own.</summary>
    public SpecialBattlesData? SpecialBattle =>
        BattleType == BattleTypes.Special ? Config.GetSpecialBattleData().GetValueOrDefault(SpecialBattleID) : null;

    private static List<CorpsData> StartingRelief => Roster.getReliefTroopsCorpsDataList() ?? [];

    /// <summary>Asks the scripts which corps stand where, in the first wave and in the later ones.</summary>
    public void OnLoadingEmbattleData()
    {
        EmbattleDataList.Clear();
        NextEmBattleDataDic.Clear();
        using var lineUp = ScriptTableReader.CallForTable("GlobalFunc", "GetEmbattleData");
        if (lineUp is null)
            return;
        EmbattleDataList.AddRange(Ids(Util.GetLuaTableValue<object[]>(lineUp, "embattlelimitData")));
        foreach (var (index, wave) in (Util.GetLuaTableValue<object[]>(lineUp, "emManyBattleData") ?? []).Index())
            if (Ids((wave as LuaTable)?.ToArray()) is var ids && ids.Exists(CanFight))
                NextEmBattleDataDic[index] = ids;

        static List<int> Ids(object?[]? values) => [.. (values ?? []).Select(Util.ConvertScriptValue<int>)];
    }

    /// <summary>Goes on to the player's next wave.</summary>
    public void OnLoadingNextEmBattleData()
    {
        EmbattleDataList.Clear();
        if (NextEmBattleDataDic.Count > 0 && NextEmBattleDataDic.Remove(NextEmBattleDataDic.Keys.Min(), out var next))
            EmbattleDataList.AddRange(next);
    }

    private static bool CanFight(int corpsId) =>
        corpsId > 0 && Roster.getCorpsDataById(corpsId) is { } corps && Config.getBaseCorpsConfigId(corps.BaseId) is not null;

    /// <summary>Makes the player's army of this wave. Corps of his roster are the live records, not copies.</summary>
    public void OnLoadingMyCorpsData()
    {
        CorpsDataList.Clear();
        if (SpecialBattle?.specialBattlesCorpsDataInfoDic.GetValueOrDefault((int)Camp.Self) is { Count: > 0 } given)
        {
            CorpsDataList.AddRange(given.Select(MakeGivenCorps));
            return;
        }
        foreach (var (index, id) in EmbattleDataList.Index())
            if (id >= 1)
                AddOwnCorps(id, slot: index + 1);
    }

    /// <summary>Adds the corps that help the player from the start.</summary>
    public void OnLoadingDoBattleReliefTroopsData()
    {
        foreach (var corps in StartingRelief)
        {
            CorpsDataList.Add(corps);
            Log.Info($"援军已上阵的卡牌-----------------------------BaseId:{corps.BaseId}");
        }
    }

    public void OnLoadingAwaitReliefTroopsData()
    {
        var relief = BattleReliefTroopsManager.Instance;
        var groups = relief.SelfBattleAwaitIrdersRelierfTroopData.Concat(relief.EnemyBattleAwaitIrdersRelierfTroopData);
        CorpsDataExtList.AddRange(groups.SelectMany(group => group._corpsDatas));
    }

    /// <summary>
    /// Gives the player's corps troop numbers that no earlier wave had, and lets in all that have not fallen in the tower.
    /// </summary>
    public void InitMyCorpsDataList()
    {
        nextOwnTid = AssignTroopIds(CorpsDataList, nextOwnTid);
        foreach (var corps in CorpsDataList)
            (corps.DoBattle, corps.Enable, corps.Loadeded) = (false, true, true);
        survivors.DisableFallen(CorpsDataList, (int)Camp.Self);
    }

    private static CorpsData MakeGivenCorps(SpecialBattlesCorpsDataInfo given)
    {
        var corps = new CorpsData
        {
            BaseId = given.corpsid,
            PlaceID = given.placeid,
            soulHeart1Lv = given.soulHeart1Lv,
            soulHeart2Lv = given.soulHeart2Lv,
            soulHeart3Lv = given.soulHeart3Lv,
        };
        FillDefaults(corps, SpecialSkillLock, given.skill1Lv);
        return corps;
    }

    private void AddOwnCorps(int corpsId, int slot)
    {
        try
        {
            var corps = Roster.getCorpsDataById(corpsId) ?? throw new InvalidDataException("The player has no such corps.");
            if (CorpsDataList.Contains(corps))
                return; // it keeps its first place
            using var hearts = ScriptTableReader.CallForTable("CorpsDataMgr", "GetCorpSoulMasterSkillLv", corpsId);
            (corps.soulHeart1Lv, corps.soulHeart2Lv, corps.soulHeart3Lv) = (Level("skillLv1"), Level("skillLv2"), Level("skillLv3"));
            corps.PlaceID = slot;
            CorpsDataList.Add(corps);

            int Level(string key) => hearts is null ? 0 : Util.GetLuaTableValue<int>(hearts, key);
        }
        catch (Exception exception) when (exception is InvalidDataException or ScriptException or FormatException)
        {
            Log.Failure($"!!!  错误数据  corpsID = {corpsId}", exception);
        }
    }
}
