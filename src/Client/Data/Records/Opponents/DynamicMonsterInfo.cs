namespace GameHost;

/// <summary>One round of corps sent by a spawn point, by index.</summary>
public sealed class DynamicMonsterInfo
{
    public Dictionary<int, DynamicMonsterData> _dynamicMonsterDataDic = [];
    public int _minIndex = int.MaxValue;
    public int _maxIndex = int.MinValue;

    public void Add(int index, DynamicMonsterData data)
    {
        _dynamicMonsterDataDic[index] = data;
        _minIndex = Math.Min(_minIndex, index);
        _maxIndex = Math.Max(_maxIndex, index);
    }
}
