namespace GameHost;

/// <summary>Assault unit whose skills scatter around their target.</summary>
public sealed class CBaal : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        StrikeClips = AttackClips.Plain,
        AdditionMode = AdditionSkillMode.AllEntries,
        AdditionUsesSkillTime = true,
    };

    protected internal override CombatProfile Profile => Own;

    /// <summary>Any cast consumes the effects that another skill has prepared for it.</summary>
    protected override void StartEntries(in SkillCast cast)
    {
        base.StartEntries(cast);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    /// <summary>Channelled entries are ignored. Morale entries, which belong to no cast, are delivered normally.</summary>
    protected override void Deliver(in AimedSkillEntry aimed)
    {
        var way = (Trajectory)aimed.Entry._trajectory;
        if (aimed.Skill is null)
            base.Deliver(aimed);
        else if (way is not (Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse or Trajectory.Channel))
            Hit(QuadrantScatter.Scatter(aimed));
    }
}
