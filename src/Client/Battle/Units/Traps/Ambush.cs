namespace GameHost;

/// <summary>The traps of a battle, created by the scripts.</summary>
public sealed class Ambush
{
    public int ambush_id;
    public Dictionary<int, Ambush_Kid> Ambush_Kid_Dic = [];
}
