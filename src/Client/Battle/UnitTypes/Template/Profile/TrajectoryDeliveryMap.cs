namespace GameHost;

/// <summary>Delivers a due effect unit from its caster to its target.</summary>
public delegate void DeliveryMethod(SoldierBase caster, in SkillDeliveryRequest request);

/// <summary>
/// Maps trajectories to delivery methods. By default bullets are shot, links and bounces deliver nothing, and all others are direct hits.
/// </summary>
public sealed class TrajectoryDeliveryMap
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

    public static void Hit(SoldierBase caster, in SkillDeliveryRequest request) => caster.Hit(request);

    public static void Bullet(SoldierBase caster, in SkillDeliveryRequest request)
    {
        if (caster.Profile.SkillShot is { } shotProfile)
            caster.ShootFromHand(shotProfile, request);
    }

    public static void Nothing(SoldierBase caster, in SkillDeliveryRequest request) { }
}
