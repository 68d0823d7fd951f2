namespace GameHost;

/// <summary>Sources of the player's combat power.</summary>
public enum PowerType
{
    Corp = 1,
    Weapon = 2,
    Hero = 3,
    LordDev = 4,
    Technology = 5,
    Privilege = 6,
    Glory = 7,
    Soldier = 8,
    Wall = 9,
    Treasure = 10,
}
