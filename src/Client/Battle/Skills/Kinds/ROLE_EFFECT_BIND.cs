namespace GameHost;

/// <summary>The points of a soldier's model to which effects are attached.</summary>
public enum ROLE_EFFECT_BIND
{
    Foot = 0,
    Body = 1,
    Head = 2,
    WeaponRight = 3,
    WeaponLeft = 4,
    Hit = 5,
    Mouth = 6,
    HandRight = 7,
    HandLeft = 8,
    WeaponMid = 9,
    FXweaponLeft = 10,
    FXweaponRight = 11,
    WeaponPoint = 55,
    ParticleView = 99,
}
