namespace GameHost;

/// <summary>
/// Delivery method for one bullet that bounces from the target to further enemies. The effect unit's count limits the bounces.
/// </summary>
public static class RicochetDelivery
{
    public static void Shoot(SoldierBase caster, in SkillDeliveryRequest aimed)
    {
        if (caster.Profile.SkillShot is { } shotProfile)
            caster.ShootFromHand(ProjectileFlightProfile.Bouncing(shotProfile.Speed, shotProfile.Angle, follows: true,
                jumps: aimed.Entry.Acount),
                aimed);
    }
}
