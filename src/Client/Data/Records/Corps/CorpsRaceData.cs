namespace GameHost;

/// <summary>The player's score with one race.</summary>
public sealed class CorpsRaceData
{
    [RecordFieldKey("id")] public int raceId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("race")] public int Race;
    [RecordFieldKey("score")] public int Score;
}
