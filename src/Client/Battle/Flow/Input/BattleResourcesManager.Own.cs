using Engine;
using Lua;

namespace GameHost;

/// <summary>The player's army: the player's own corps, those that a special battle gives, and relief corps.</summary>
public sealed partial class BattleResourcesManager
{
    /// <summary>The corps that a special battle gives the player have the skills in all slots below this number.</summary>
    private const int SpecialSkillLock = 6;

    private uint nextOwnTid = Own_Tid;

    /// <summary>
    /// Data of a special battle, which predefines the armies. Null in all other battles, where the player chooses the army.
    /// </summary>
    public SpecialBattlesData? SpecialBattle =>
        BattleType == BattleTypeIds.Special ? Config.GetSpecialBattleData().GetValueOrDefault(SpecialBattleID) : null;

    private static List<CorpsData> StartingRelief => Roster.getReliefTroopsCorpsDataList() ?? [];

    /// <summary>Reads from scripts which corps stand in which slot, for the first and all later waves.</summary>
    public void OnLoadingEmbattleData()
    {
        EmbattleDataList.Clear();
        NextEmBattleDataDic.Clear();
        using var lineUp = ScriptTableHelper.CallForTable("GlobalFunc", "GetEmbattleData");
        if (lineUp is null)
            return;
        EmbattleDataList.AddRange(Ids(Util.GetLuaTableValue<object[]>(lineUp, "embattlelimitData")));
        foreach (var (index, wave) in (Util.GetLuaTableValue<object[]>(lineUp, "emManyBattleData") ?? []).Index())
            if (Ids((wave as LuaTable)?.ToArray()) is var ids && ids.Exists(CanFight))
                NextEmBattleDataDic[index] = ids;

        static List<int> Ids(object?[]? values) => [.. (values ?? []).Select(Util.ConvertScriptValue<int>)];
    }

    /// <summary>Switches to the player's next wave.</summary>
    public void OnLoadingNextEmBattleData()
    {
        EmbattleDataList.Clear();
        if (NextEmBattleDataDic.Count > 0 && NextEmBattleDataDic.Remove(NextEmBattleDataDic.Keys.Min(), out var next))
            EmbattleDataList.AddRange(next);
    }

    private static bool CanFight(int corpsId) =>
        corpsId > 0 && Roster.getCorpsDataById(corpsId) is { } corps && Config.getBaseCorpsConfigId(corps.BaseId) is not null;

    /// <summary>Creates the player's army for the current wave. Corps of the player's roster are used directly, not copied.</summary>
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

    /// <summary>Adds the relief corps that fight on the player's side from the start.</summary>
    public void OnLoadingDoBattleReliefTroopsData()
    {
        foreach (var corps in StartingRelief)
        {
            CorpsDataList.Add(corps);
            Log.Info($"援军已上阵的卡牌-----------------------------BaseId:{corps.BaseId}");
        }
    }

    /// <summary>Collects the relief corps of both sides that arrive during the fight.</summary>
    public void OnLoadingAwaitReliefTroopsData()
    {
        var relief = BattleReliefTroopsManager.Instance;
        var groups = relief.SelfBattleAwaitIrdersRelierfTroopData.Concat(relief.EnemyBattleAwaitIrdersRelierfTroopData);
        CorpsDataExtList.AddRange(groups.SelectMany(group => group._corpsDatas));
    }

    /// <summary>
    /// Gives the player's corps troop ids that no earlier wave has used, and enables all that have not fallen in the tower.
    /// </summary>
    public void InitMyCorpsDataList()
    {
        nextOwnTid = AssignTroopIds(CorpsDataList, nextOwnTid);
        foreach (var corps in CorpsDataList)
        {
            corps.DoBattle = false;
            corps.Enable = true;
            corps.Loadeded = true;
        }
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
            var corps = Roster.getCorpsDataById(corpsId) ?? throw new InvalidDataException("The player does not own this corps.");
            if (CorpsDataList.Contains(corps))
                return; // a corps that is listed twice keeps its first slot
            using var hearts = ScriptTableHelper.CallForTable("CorpsDataMgr", "GetCorpSoulMasterSkillLv", corpsId);
            corps.soulHeart1Lv = Level("skillLv1");
            corps.soulHeart2Lv = Level("skillLv2");
            corps.soulHeart3Lv = Level("skillLv3");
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
