namespace GameHost;

/// <summary>
/// Delivery method for one bullet that bounces from the target to further enemies. The effect unit's count limits the bounces.
/// </summary>
public static class RicochetSkillDelivery
{
    public static void Shoot(SoldierBase caster, in SkillDeliveryRequest request)
    {
        if (caster.Profile.SkillShot is not { } shotProfile)
            return;
        var flight = ProjectileFlightProfile.Bouncing(shotProfile.Speed, shotProfile.Angle, follows: true, jumps: request.Effect.Acount);
        caster.ShootFromHand(flight, request);
    }
}
