namespace GameHost;

/// <summary>Data of one hit for the HP bar: a soldier's values before the hit, or their changes by it.</summary>
public struct BaseUnitInfoStruct
{
    public bool b_miss;
    public int b_hp, b_mp, b_morale;
    public bool b_crit;
}
