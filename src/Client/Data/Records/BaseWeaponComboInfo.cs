namespace GameHost;

/// <summary>Weapons that unlock one more skill when they are carried together. Built by the scripts.</summary>
public sealed class BaseWeaponComboInfo
{
    public int id;
    public int weapon1;
    public int skill1;
    public int list1;
    public int weapon2;
    public int skill2;
    public int list2;
    public int weapon3;
    public int skill3;
    public int list3;
    public int weapon4;
    public int skill4;
    public int list4;
    public int times;

    /// <summary>The skill that the weapons unlock together.</summary>
    public int comboskill;

    public int Weapon(int place) => place switch { 1 => weapon1, 2 => weapon2, 3 => weapon3, 4 => weapon4, _ => 0 };

    public int Skill(int place) => place switch { 1 => skill1, 2 => skill2, 3 => skill3, 4 => skill4, _ => 0 };
}
