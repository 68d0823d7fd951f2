namespace GameHost;

/// <summary>A template that commanders or the events of a model's clips use, and how often.</summary>
public sealed class PreAntionEventInfo
{
    public string _modeName = "";
    public string _modePath = "";
    public int _count;
    public int _maxCount;
    public int _initCount;
    public int _camp;
}
