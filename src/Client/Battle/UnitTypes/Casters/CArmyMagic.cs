namespace GameHost;

/// <summary>The casters: they throw magic balls and summon, and what they have cast outlives them.</summary>
public abstract class CArmyMagic : UnitType
{
    protected static UnitForm Caster { get; } = new()
    {
        AttackShot = Shot.MagicBall(speed: 20, angle: 20, follows: true),
        SkillShot = Shot.MagicBall(speed: 20, angle: 0, follows: false),
        Summoning = Summoning.Always,
        ShowsCourse = true,
        HitsOutliveHim = true,
    };

    /// <summary>The most common caster, whose skills can reach his whole row of the formations.</summary>
    protected static UnitForm Mage { get; } = Caster with
    {
        FreeWithoutClip = true,
        Carriers = new() { [Trajectory.HorizontalEmbattle] = FormationArea.Row },
    };
}
