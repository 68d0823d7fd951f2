namespace GameHost;

/// <summary>A combination that the carried weapons unlock, and the star of its skill.</summary>
public sealed class WeaponComboData
{
    public BaseWeaponComboInfo? ComboInfo;
    public int Star;
}
