namespace GameHost;

/// <summary>The player's score with one race.</summary>
public sealed class CorpsRaceData
{
    [Key("id")] public int raceId;
    [Key("ownerId")] public int OwnerId;
    [Key("race")] public int Race;
    [Key("score")] public int Score;
}
