namespace GameHost;

/// <summary>Assault unit whose skills scatter around their target.</summary>
public sealed class CBaal : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        StrikeClips = AttackClipNames.Plain,
        AdditionMode = AdditionSkillDeliveryScope.AllEntries,
        AdditionUsesSkillTime = true,
    };

    protected internal override CombatProfile Profile => Own;

    /// <summary>
    /// Starts to deliver the skill's effect units. Also removes the effect by which another skill prepares the next cast, since any cast
    /// consumes it.
    /// </summary>
    protected override void StartEntries(in SkillCast cast)
    {
        base.StartEntries(cast);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    /// <summary>
    /// Scatters the direct hits of a skill around its target, and drops its effect units with other trajectories. Morale, follow-ups and
    /// passives, which belong to no cast, are delivered normally.
    /// </summary>
    protected override void Deliver(in SkillDeliveryRequest aimed)
    {
        var trajectory = (Trajectory)aimed.Entry._trajectory;
        if (aimed.Skill is null)
            base.Deliver(aimed);
        else if (trajectory is not (Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse or Trajectory.Channel))
            Hit(SkillQuadrantScatter.Scatter(aimed));
    }
}
