namespace GameHost;

/// <summary>Number of instances of an object that a battle needs at the same time. The object's name is also that of its pool.</summary>
public sealed class BattlePrefabResInfo
{
    public string _modeName = "";
    public string _modePath = "";
    public int _count;
    public int _maxCount;
    public int _countFlag;
}
