using Engine;

namespace GameHost;

/// <summary>Corps that spawn points send into a running battle, by mission and round.</summary>
public sealed class DynamicMonsterInfoManager
{
    internal static readonly PerGame<DynamicMonsterInfoManager> Current = new(() => new DynamicMonsterInfoManager());

    private readonly Dictionary<int, Dictionary<int, DynamicMonsterInfo>> missions = [];

    public static DynamicMonsterInfoManager Instance => Current.Value;

    public bool IsHaveMissionData(int missionID) => missions.ContainsKey(missionID);

    /// <summary>Returns the rounds of a mission; null if it is not loaded.</summary>
    public Dictionary<int, DynamicMonsterInfo>? GetDymicMonsterInfos(int missionID) => missions.GetValueOrDefault(missionID);

    public int GetCurMissionIDMaxRound(int missionID) =>
        GetDymicMonsterInfos(missionID) is { Count: > 0 } rounds ? Math.Max(0, rounds.Keys.Max()) : 0;

    /// <summary>Loads a mission once. If scripts do not know it yet, the next call tries again.</summary>
    public void InitDynamicMonstersConfig(int missionid)
    {
        if (missionid < 1 || IsHaveMissionData(missionid))
            return;
        using var table = ScriptTableHelper.CallForTable("DynamicMonsterInfoDataMgr", "GetDynamicMonsters", missionid);
        if (table is null)
            return;
        var rounds = new Dictionary<int, DynamicMonsterInfo>();
        foreach (var row in ScriptTableHelper.Rows(table))
        {
            var data = RecordReader<DynamicMonsterData>.Read(
                new DynamicMonsterData { _missionId = missionid }, new LuaTableRecordFieldSource(row));
            if (!rounds.TryGetValue(data._roundId, out var round))
                rounds[data._roundId] = round = new DynamicMonsterInfo();
            round.Add(Util.GetLuaTableValue<int>(row, "index"), data);
        }
        missions[missionid] = rounds;
    }
}
