namespace GameHost;

/// <summary>
/// The player's army as the server reports it, and whom it meets next. What it hands out are the live records:
/// who changes one changes the roster.
/// </summary>
public sealed partial class CorpsDataManager : Manager
{
    private readonly CorpsRoster own = new(isOwn: true);
    private readonly CorpsRoster enemy = new(isOwn: false);
    private readonly ServerMap<CorpsHeartsWashEvent> washEvents = new(e => e.eventId);
    private readonly ServerMap<CorpsRaceData> races = new(r => r.raceId);

    private ConfigManager config = null!;

    protected override void OnCreate()
    {
        config = InstanceManager.Config;
        FindPools();
        ServerMessages.Listen(MessageId.Army, data => own.Replace(data, "soldiers", "soulHearts"));
        ServerMessages.Listen(MessageId.CorpsChanged, data => own.Corps.Apply(data, "corpsItem"));
        ServerMessages.Listen(MessageId.SoldierChanged, data => own.Soldiers.Apply(data, "soldierItem"));
        ServerMessages.Listen(MessageId.EquipmentChanged, data => own.Equips.Apply(data, "equipItem"));
        ServerMessages.Listen(MessageId.HeartWashes, data => washEvents.AddAll(data.Member("events")));
        ServerMessages.Listen(MessageId.HeartWashChanged, data => washEvents.Apply(data, "event"));
        ServerMessages.Listen(MessageId.RaceScores, data => races.Replace(data.Member("raceScores")));
        ServerMessages.Listen(MessageId.RaceScoreChanged, data => races.Apply(data, "raceScore"));
        ServerMessages.Listen(MessageId.ArenaOpponent, ReadArenaOpponent);
        ServerMessages.Listen(MessageId.Opponent, data => ReadOpponent(data, "isRobot", "soldier", "soulHeart"));
        InitEmbattleTable();
        Owner.IsKept = true;
    }

    /// <summary>Copies the skill levels of one corps into another.</summary>
    public void SetCorpsSkillsLv(CorpsData? nCorpsData, CorpsData? tmpCorpsData)
    {
        if (nCorpsData is null || tmpCorpsData is null)
            return;
        for (var skill = 1; skill <= CorpsData.Skills; skill++)
            nCorpsData.SkillLevel(skill) = tmpCorpsData.SkillLevel(skill);
    }
}
