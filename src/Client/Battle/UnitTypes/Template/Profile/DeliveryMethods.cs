namespace GameHost;

/// <summary>Takes an entry that has fallen due from its caster to its target.</summary>
public delegate void DeliveryMethod(UnitType caster, in AimedEntry aimed);

/// <summary>
/// The carrier of each trajectory. Unless a kind says otherwise, bullets are shot, links and bounces deliver nothing,
/// and everything else is a plain hit.
/// </summary>
public sealed class DeliveryMethods
{
    private readonly Dictionary<Trajectory, DeliveryMethod> methods = new()
    {
        [Trajectory.Bullet] = Bullet,
        [Trajectory.Link] = Nothing,
        [Trajectory.Disperse] = Nothing,
    };

    public DeliveryMethod this[Trajectory trajectory]
    {
        get => methods.TryGetValue(trajectory, out var deliveryMethod) ? deliveryMethod : Hit;
        init => methods[trajectory] = value;
    }

    public static void Hit(UnitType caster, in AimedEntry aimed) => caster.Hit(aimed);

    public static void Bullet(UnitType caster, in AimedEntry aimed)
    {
        if (caster.Profile.SkillShot is { } shotProfile)
            caster.ShootFromHand(shotProfile, aimed);
    }

    public static void Nothing(UnitType caster, in AimedEntry aimed) { }
}
