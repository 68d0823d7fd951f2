namespace GameHost;

/// <summary>A carrier whose one bullet jumps on from its target to further enemies, as often as the entry's count says.</summary>
public static class Ricochet
{
    public static void Shoot(UnitType caster, in AimedEntry aimed)
    {
        if (caster.Form.SkillShot is { } shot)
            caster.ShootFromHand(Shot.Bouncing(shot.Speed, shot.Angle, follows: true, jumps: aimed.Entry.Acount), aimed);
    }
}
