namespace GameHost;

/// <summary>What the HP bar is told of one hit: a soldier's values before it, or how it changed them.</summary>
public struct BaseUnitInfoStruct
{
    public bool b_miss;
    public int b_hp, b_mp, b_morale;
    public bool b_crit;
}
