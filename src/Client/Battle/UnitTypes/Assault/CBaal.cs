namespace GameHost;

/// <summary>Assault unit whose skills scatter around their target.</summary>
public sealed class CBaal : CArmyAggressivity
{
    private static readonly CombatBehaviourProfile Own = Assault with
    {
        StrikeClips = AttackClipNames.Plain,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        AdditionUsesSkillTime = true,
    };

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>
    /// Starts to deliver the cast's effect units. Then removes the status effect by which another skill prepares the unit's next cast,
    /// since every cast consumes it.
    /// </summary>
    protected override void StartDeliveries(in SkillCastPlan plan)
    {
        base.StartDeliveries(plan);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    /// <summary>
    /// Delivers a skill's effect unit as a direct hit, at a random offset from its target if the skill scatters its hits. Drops effect
    /// units that would fly, chain, bounce or be channelled. Those that belong to no cast, such as passives, are delivered normally.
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
