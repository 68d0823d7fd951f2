namespace GameHost;

/// <summary>Assault unit whose skills scatter around their target.</summary>
public sealed class CBaal : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        StrikeClips = AttackClipNames.Plain,
        AdditionScope = AdditionSkillDeliveryScope.AllEntries,
        AdditionUsesSkillTime = true,
    };

    protected internal override CombatProfile Profile => Own;

    /// <summary>
    /// Starts to deliver the skill's effect units. Also removes the effect by which another skill prepares the next cast, since any cast
    /// consumes it.
    /// </summary>
    protected override void StartDeliveries(in SkillCast cast)
    {
        base.StartDeliveries(cast);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    /// <summary>
    /// Scatters the direct hits of a skill around its target, and drops its effect units with other trajectories. Morale, follow-ups and
    /// passives, which belong to no cast, are delivered normally.
    /// </summary>
    protected override void Deliver(in SkillDeliveryRequest request)
    {
        var trajectory = (Trajectory)request.Effect._trajectory;
        if (request.Skill is null)
            base.Deliver(request);
        else if (trajectory is not (Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse or Trajectory.Channel))
            Hit(SkillQuadrantScatter.Scatter(request));
    }
}
