namespace GameHost;

/// <summary>The player's army as sent by the server, and the next opponent's. Returned records are live, not copies.</summary>
public sealed partial class CorpsDataManager : Manager
{
    private readonly CorpsRoster own = new(isOwn: true);
    private readonly CorpsRoster enemy = new(isOwn: false);
    private readonly ServerRecordMap<CorpsHeartsWashEvent> washEvents = new(e => e.eventId);
    private readonly ServerRecordMap<CorpsRaceData> races = new(r => r.raceId);

    private ConfigManager config = null!;

    protected override void OnCreate()
    {
        config = InstanceManager.Config;
        FindPools();
        ServerMessageListener.Listen(ServerMessageId.Army, data => own.Replace(data, "soldiers", "soulHearts"));
        ServerMessageListener.Listen(ServerMessageId.CorpsChanged, data => own.Corps.Apply(data, "corpsItem"));
        ServerMessageListener.Listen(ServerMessageId.SoldierChanged, data => own.Soldiers.Apply(data, "soldierItem"));
        ServerMessageListener.Listen(ServerMessageId.EquipmentChanged, data => own.Equips.Apply(data, "equipItem"));
        ServerMessageListener.Listen(ServerMessageId.HeartWashes, data => washEvents.AddAll(data.Member("events")));
        ServerMessageListener.Listen(ServerMessageId.HeartWashChanged, data => washEvents.Apply(data, "event"));
        ServerMessageListener.Listen(ServerMessageId.RaceScores, data => races.Replace(data.Member("raceScores")));
        ServerMessageListener.Listen(ServerMessageId.RaceScoreChanged, data => races.Apply(data, "raceScore"));
        ServerMessageListener.Listen(ServerMessageId.ArenaOpponent, ReadArenaOpponent);
        ServerMessageListener.Listen(ServerMessageId.Opponent, data => ReadOpponent(data, "isRobot", "soldier", "soulHeart"));
        InitEmbattleTable();
        Owner.SurvivesSceneLoads = true;
    }

    /// <summary>Copies all skill levels from <paramref name="tmpCorpsData"/> to <paramref name="nCorpsData"/>.</summary>
    public void SetCorpsSkillsLv(CorpsData? nCorpsData, CorpsData? tmpCorpsData)
    {
        if (nCorpsData is null || tmpCorpsData is null)
            return;
        for (var skill = 1; skill <= CorpsData.Skills; skill++)
            nCorpsData.SkillLevel(skill) = tmpCorpsData.SkillLevel(skill);
    }
}
