namespace GameHost;

/// <summary>
/// Casts a passive by the clock, and with a skill the passives attached to it. His skills can reach the places around his own.
/// </summary>
public sealed class CNaturesProphet : CArmyMagic
{
    private static readonly UnitForm Own = Caster with
    {
        AttackShot = Shot.MagicBall(speed: 20, angle: 0, follows: true),
        Carriers = new() { [Trajectory.SelfAroundEmbattle] = FormationArea.Cross },
    };

    public CNaturesProphet() => Has(new TimedPassive { StartsReady = true });

    protected internal override UnitForm Form => Own;

    protected override void StartEntries(in Cast cast)
    {
        base.StartEntries(cast);
        if (!cast.IsAddition && cast.Type != SkillsType.Summon_Skill)
            AttachedEntries.Start(this, cast.Skill, cast.Target);
    }
}
