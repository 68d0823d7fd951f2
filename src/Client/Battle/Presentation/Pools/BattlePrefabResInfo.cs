namespace GameHost;

/// <summary>How many copies of an object a battle needs at once. The object's name is that of its pool.</summary>
public sealed class BattlePrefabResInfo
{
    public string _modeName = "";
    public string _modePath = "";
    public int _count;
    public int _maxCount;
    public int _countFlag;
}
