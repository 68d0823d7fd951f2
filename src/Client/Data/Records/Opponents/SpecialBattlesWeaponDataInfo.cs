namespace GameHost;

/// <summary>A weapon of a special battle.</summary>
public sealed class SpecialBattlesWeaponDataInfo
{
    public int camp;
    public int weaponid;
}
