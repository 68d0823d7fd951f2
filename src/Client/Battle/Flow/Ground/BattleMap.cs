namespace GameHost;

/// <summary>Ground, scenery and walls of a battlefield. Filled by scripts.</summary>
public sealed class BattleMap
{
    public int mapid;
    public Dictionary<int, BattleMap_Kid> BattleMap_Kid_Surfaces_Dic = [];
    public Dictionary<int, BattleMap_Kid> BattleMap_Kid_Objects_Dic = [];
    public Dictionary<int, BattleMap_Kid> BattleMap_Kid_BoxColliders_Dic = [];
}
