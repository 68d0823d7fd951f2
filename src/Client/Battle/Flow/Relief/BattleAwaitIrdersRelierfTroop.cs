namespace GameHost;

/// <summary>A group of corps that joins a battle: at once, or when its time has come and its talk is over.</summary>
public sealed class BattleAwaitIrdersRelierfTroop
{
    /// <summary>Seconds of the battle clock.</summary>
    public int _FightTime;

    /// <summary>Below 1: arrives without a talk.</summary>
    public int _talkId;

    public bool _isFighting;
    public int _camp;
    public List<CorpsData> _corpsDatas = [];
}
