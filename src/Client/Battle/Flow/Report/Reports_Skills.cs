namespace GameHost;

/// <summary>Statistics of a skill for one side.</summary>
public sealed class Reports_Skills(uint tid, int sid, string? name, int harmValue, int cureValue)
{
    /// <summary>Troop that used the skill first; 0 for a commander.</summary>
    public uint _tid = tid;

    public int _sid = sid;
    public string? _name = name;

    /// <summary>Total damage, as a negative number.</summary>
    public int _harmValue = harmValue;

    public int _cureValue = cureValue;

    /// <summary>Number of hits after the first.</summary>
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
