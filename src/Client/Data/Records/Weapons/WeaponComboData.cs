namespace GameHost;

/// <summary>A weapon combination unlocked by the player, and the star of its skill.</summary>
public sealed class WeaponComboData
{
    public BaseWeaponComboInfo? ComboInfo;
    public int Star;
}
