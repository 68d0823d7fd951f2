/*
 * Keeps two rosters, plus heart-wash events and race scores, current from server messages.
 * OnCreate subscribes a handler for each message id: full messages refill a roster or map, while
 * change messages apply one keyed entry to it. Lookups by id read those same maps, so their
 * results follow the latest message handled.
 */
namespace GameHost;

/// <summary>The player's army as sent by the server, and the next opponent's. Returned records are live, not copies.</summary>
public sealed partial class CorpsDataManager : Manager
{
    private readonly CorpsRoster own = new(isOwn: true);
    /// <summary>
    /// With isOwn false, reading a corps skips its skillStar fields.
    /// </summary>
    private readonly CorpsRoster enemy = new(isOwn: false);
    private readonly ServerSyncedRecordMap<CorpsHeartsWashEvent> washEvents = new(e => e.eventId);
    private readonly ServerSyncedRecordMap<CorpsRaceData> races = new(r => r.raceId);

    private static ConfigManager Config => InstanceManager.Config;

    protected override void OnCreate()
    {
        // The pool field is null until this runs, and CreateObjPool and GetPoolObject use it
        // unchecked.
        FindPools();
        ServerMessageSubscriptions.Listen(ServerMessageIds.Army, data => own.Replace(data, "soldiers", "soulHearts"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.CorpsChanged, data => own.Corps.Apply(data, "corpsItem"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.SoldierChanged, data => own.Soldiers.Apply(data, "soldierItem"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.EquipmentChanged, data => own.Equips.Apply(data, "equipItem"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.HeartWashes, data => washEvents.AddAll(data.Member("events")));
        ServerMessageSubscriptions.Listen(ServerMessageIds.HeartWashChanged, data => washEvents.Apply(data, "event"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.RaceScores, data => races.Replace(data.Member("raceScores")));
        ServerMessageSubscriptions.Listen(ServerMessageIds.RaceScoreChanged, data => races.Apply(data, "raceScore"));
        ServerMessageSubscriptions.Listen(ServerMessageIds.ArenaOpponent, ReadArenaOpponent);
        // Shares the enemy roster with the arena handler, so the later message wins; a true
        // isRobot empties it.
        ServerMessageSubscriptions.Listen(ServerMessageIds.Opponent, data => ReadOpponent(data, "isRobot", "soldier", "soulHeart"));
        // Gives line-ups 0 to 5 frames 01 to 12 with troop 0; GetEmbatData(6) stays null until
        // something is added.
        InitEmbattleTable();
        Owner.SurvivesSceneLoads = true;
    }

    /// <summary>Copies all skill levels from <paramref name="tmpCorpsData"/> to <paramref name="nCorpsData"/>.</summary>
    public void SetCorpsSkillsLv(CorpsData? nCorpsData, CorpsData? tmpCorpsData)
    {
        if (nCorpsData is null || tmpCorpsData is null)
            return;
        // Skills count from 1, and SkillLevel returns a reference, so assigning writes into the
        // record.
        for (var skill = 1; skill <= CorpsData.Skills; skill++)
            nCorpsData.SkillLevel(skill) = tmpCorpsData.SkillLevel(skill);
    }
}
