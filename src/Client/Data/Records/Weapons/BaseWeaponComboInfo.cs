namespace GameHost;

/// <summary>Weapons that unlock an additional skill when used together. Created by scripts.</summary>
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

    /// <summary>Id of the skill that the combination unlocks.</summary>
    public int comboskill;

    public IEnumerable<int> Weapons => new[] { weapon1, weapon2, weapon3, weapon4 }.Where(id => id > 0);

    public IEnumerable<int> Skills => new[] { skill1, skill2, skill3, skill4 }.Where(id => id > 0);
}
