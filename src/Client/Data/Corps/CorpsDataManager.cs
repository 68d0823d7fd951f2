using System.Text.Json.Nodes;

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
        ServerMessages.Listen(102, data => own.Replace(data, "soldiers", "soulHearts"));
        ServerMessages.Listen(103, data => own.Corps.Apply(data, "corpsItem"));
        ServerMessages.Listen(104, data => own.Soldiers.Apply(data, "soldierItem"));
        ServerMessages.Listen(108, data => own.Equips.Apply(data, "equipItem"));
        ServerMessages.Listen(127, data => washEvents.AddAll(data.Member("events")));
        ServerMessages.Listen(128, data => washEvents.Apply(data, "event"));
        ServerMessages.Listen(132, data => races.Replace(data.Member("raceScores")));
        ServerMessages.Listen(133, data => races.Apply(data, "raceScore"));
        ServerMessages.Listen(452, ReadArenaOpponent);
        ServerMessages.Listen(722, data => ReadOpponent(data, "isRobot", "soldier", "soulHeart"));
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
