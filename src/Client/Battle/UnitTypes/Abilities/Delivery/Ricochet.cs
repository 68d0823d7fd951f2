namespace GameHost;

/// <summary>A carrier whose one bullet jumps on from its target to further enemies, as often as the entry's count says.</summary>
public static class Ricochet
{
    public static void Shoot(UnitType caster, in AimedEntry aimed)
    {
        if (caster.Profile.SkillShot is { } shotProfile)
            caster.ShootFromHand(ShotProfile.Bouncing(shotProfile.Speed, shotProfile.Angle, follows: true, jumps: aimed.Entry.Acount),
                aimed);
    }
}
