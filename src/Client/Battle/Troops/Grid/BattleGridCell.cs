namespace GameHost;

/// <summary>The units in one cell of the battlefield grid.</summary>
internal sealed class BattleGridCell
{
    public readonly Dictionary<uint, CUnit> m_dictUnit = [];

    public void AddObj(uint uid, CUnit unit) => m_dictUnit[uid] = unit;

    public bool RemoveObj(uint uid) => m_dictUnit.Remove(uid);

    public void RemoveAll() => m_dictUnit.Clear();
}
