namespace GameHost;

/// <summary>A group of relief corps that joins a battle at its start, or later at a given time.</summary>
public sealed class BattleAwaitIrdersRelierfTroop
{
    /// <summary>Time of arrival, in seconds since the fight began.</summary>
    public int _FightTime;

    /// <summary>Id of the dialogue that must end before the group arrives; below 1 for none.</summary>
    public int _talkId;

    public bool _isFighting;
    public int _camp;
    public List<CorpsData> _corpsDatas = [];
}
