namespace GameHost;

/// <summary>Configuration of a weapon. Created by scripts.</summary>
public sealed class BaseWeaponInfo
{
    public int nId;
    public string? sName;
    public string? sDes;
    public int nSkill;
    public int nPart1;
    public int nPart2;
    public int nPart3;
    public int nPart4;
    public int nPart5;
    public int nPart6;
}
