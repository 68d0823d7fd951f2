namespace GameHost;

/// <summary>His skills fall scattered around their target.</summary>
public sealed class CBaal : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        StrikeClips = AttackClips.Plain,
        AdditionMode = AdditionMode.AllEntries,
        AdditionUsesSkillTime = true,
    };

    protected internal override CombatProfile Profile => Own;

    /// <summary>Any cast uses up what another has prepared for it.</summary>
    protected override void StartEntries(in SkillCast cast)
    {
        base.StartEntries(cast);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    /// <summary>He cannot channel. Only his morale, which belongs to no cast, may have such an entry.</summary>
    protected override void Deliver(in AimedEntry aimed)
    {
        var way = (Trajectory)aimed.Entry._trajectory;
        if (aimed.Skill is null)
            base.Deliver(aimed);
        else if (way is not (Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse or Trajectory.Channel))
            Hit(QuadrantScatter.Scatter(aimed));
    }
}
