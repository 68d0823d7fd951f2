namespace GameHost;

/// <summary>How an effect unit reaches its target.</summary>
public enum Trajectory
{
    Common = 1,
    Bullet = 2,
    Link = 3,
    Disperse = 4,
    MultipleBullet = 5,
    HorizontalEmbattle = 6,
    MultipleTarget = 7,
    VerticalEmbattle = 8,
    SelfAroundEmbattle = 9,
    Missile = 10,
    Channel = 11,
    WeaponSkill = 12,
}
