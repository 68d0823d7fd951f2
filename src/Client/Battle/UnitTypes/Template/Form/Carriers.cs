namespace GameHost;

/// <summary>Takes an entry that has fallen due from its caster to its target.</summary>
public delegate void Carrier(UnitType caster, in AimedEntry aimed);

/// <summary>
/// The carrier of each trajectory. Unless a kind says otherwise, bullets are shot, links and bounces deliver nothing,
/// and everything else is a plain hit.
/// </summary>
public sealed class Carriers
{
    private readonly Dictionary<Trajectory, Carrier> ways = new()
    {
        [Trajectory.Bullet] = Bullet,
        [Trajectory.Link] = Nothing,
        [Trajectory.Disperse] = Nothing,
    };

    public Carrier this[Trajectory trajectory]
    {
        get => ways.TryGetValue(trajectory, out var carrier) ? carrier : Hit;
        init => ways[trajectory] = value;
    }

    public static void Hit(UnitType caster, in AimedEntry aimed) => caster.Hit(aimed);

    public static void Bullet(UnitType caster, in AimedEntry aimed)
    {
        if (caster.Form.SkillShot is { } shot)
            caster.ShootFromHand(shot, aimed);
    }

    public static void Nothing(UnitType caster, in AimedEntry aimed) { }
}
