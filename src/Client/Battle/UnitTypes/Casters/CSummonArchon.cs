namespace GameHost;

/// <summary>Strikes by hand whoever comes close. His skills can reach his whole column of the formations.</summary>
public sealed class CSummonArchon : CArmyMagic
{
    private static readonly UnitForm Own = Caster with
    {
        AttackShot = Shot.MagicBall(speed: 30, angle: 30, follows: true),
        SkillShot = Shot.MagicBall(speed: 30, angle: 30, follows: false),
        StrikesWithin = 2f,
        StrikeClips = new Clips(ActionName.Attack_Name_2, ActionName.Attack_Name_3),
        Addition = Addition.AllEntries,
        Carriers = new() { [Trajectory.VerticalEmbattle] = FormationArea.Column },
    };

    protected internal override UnitForm Form => Own;
}
