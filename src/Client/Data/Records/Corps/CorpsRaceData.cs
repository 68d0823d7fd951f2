namespace GameHost;

/// <summary>The player's score with one race.</summary>
public sealed class CorpsRaceData
{
    [SourceKey("id")] public int raceId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("race")] public int Race;
    [SourceKey("score")] public int Score;
}
