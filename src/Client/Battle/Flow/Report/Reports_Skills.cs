namespace GameHost;

/// <summary>What one skill did for one camp.</summary>
public sealed class Reports_Skills(uint tid, int sid, string? name, int harmValue, int cureValue)
{
    /// <summary>The troop that used it first; 0 for a commander.</summary>
    public uint _tid = tid;

    public int _sid = sid;
    public string? _name = name;

    /// <summary>Counts below 0.</summary>
    public int _harmValue = harmValue;

    public int _cureValue = cureValue;

    /// <summary>Hits after the first.</summary>
    public int _useCount;

    public int _useSkillCount;

    public void UpdateInfo(int harm, int cure)
    {
        _harmValue += Math.Min(harm, 0);
        _cureValue += Math.Max(cure, 0);
        _useCount++;
    }

    public void UpdateUseSkillCount() => _useSkillCount++;
}
