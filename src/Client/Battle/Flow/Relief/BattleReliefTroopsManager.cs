using Engine;

namespace GameHost;

/// <summary>Relief troops of both sides. A relief configuration defines all groups of a battle.</summary>
public sealed partial class BattleReliefTroopsManager
{
    internal static readonly PerGame<BattleReliefTroopsManager> Current = new(() => new BattleReliefTroopsManager());

    private readonly Dictionary<int, List<BattleReliefTroopsData>> configurations = [];

    public static BattleReliefTroopsManager Instance => Current.Value;

    // Groups that join at the start of the battle, at most one per side.
    public List<BattleAwaitIrdersRelierfTroop> SelfEmReliefTroopsCorpsDataList { get; } = [];

    public List<BattleAwaitIrdersRelierfTroop> EnemyEmReliefTroopsCorpsDataList { get; } = [];

    // Groups that arrive during the fight.
    public List<BattleAwaitIrdersRelierfTroop> SelfBattleAwaitIrdersRelierfTroopData { get; } = [];

    public List<BattleAwaitIrdersRelierfTroop> EnemyBattleAwaitIrdersRelierfTroopData { get; } = [];

    public void ClearCorpsDataList()
    {
        SelfEmReliefTroopsCorpsDataList.Clear();
        EnemyEmReliefTroopsCorpsDataList.Clear();
        SelfBattleAwaitIrdersRelierfTroopData.Clear();
        EnemyBattleAwaitIrdersRelierfTroopData.Clear();
        waitingForSpeech.Clear();
    }

    /// <summary>Replaces all groups by those of a configuration. A row with an unknown monster group ends the list.</summary>
    public void InitReliefTroopsData(int reliefTroopsId)
    {
        ClearCorpsDataList();
        foreach (var row in Configuration(reliefTroopsId))
        {
            if (InstanceManager.Config.GetCopyNPCGroupInfo(row._monsterId) is not { } monsters)
                return;
            var isSelf = row._camp == (int)Camp.Self;
            if (row._type != 0)
            {
                (isSelf ? SelfBattleAwaitIrdersRelierfTroopData : EnemyBattleAwaitIrdersRelierfTroopData).Add(MakeGroup(row, monsters));
                continue;
            }
            var fromStart = isSelf ? SelfEmReliefTroopsCorpsDataList : EnemyEmReliefTroopsCorpsDataList;
            if (fromStart.Count == 0)
                fromStart.Add(MakeGroup(row, monsters));
        }
    }

    /// <summary>Reads a configuration from scripts, unless it is cached.</summary>
    public void InitReliefTroopsConfig(int nId) => Configuration(nId);

    private static BattleAwaitIrdersRelierfTroop MakeGroup(BattleReliefTroopsData row, CopyNpcGroupInfo monsters) => new()
    {
        _FightTime = row._time,
        _talkId = row._talkId,
        _camp = row._camp,
        _corpsDatas = [.. OpponentCorpsFactory.CorpsOf(monsters)],
    };

    private List<BattleReliefTroopsData> Configuration(int id)
    {
        if (id < 1)
            return [];
        if (configurations.TryGetValue(id, out var known))
            return known;
        using var rows = ScriptTableHelper.CallForTable("BaseReliefTroopsDataMgr", "GetDataByReliefTroopsId", id);
        if (rows is null)
            return [];
        return configurations[id] =
        [
            .. ScriptTableHelper.Rows(rows)
                .Select(row => RecordReader<BattleReliefTroopsData>.Read(new(), new LuaTableRecordFieldSource(row))),
        ];
    }
}
