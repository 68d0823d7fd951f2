namespace GameHost;

/// <summary>A caster who shoots straight and fast.</summary>
public sealed class CPsykeeper : CArmyMagic
{
    private static readonly Shot Bolt = Shot.Bullet(speed: 60, angle: 0);
    private static readonly UnitForm Own = Caster with { AttackShot = Bolt, SkillShot = Bolt };

    protected internal override UnitForm Form => Own;
}
