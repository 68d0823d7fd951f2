using System.Numerics;

namespace GameHost;

/// <summary>Throws the harder the longer he keeps to one target, and the faster the worse he is hurt.</summary>
public sealed class CTroll : CArmyShoot
{
    // He throws everything as he threw last: high before his first throw, flat after a skill.
    private static readonly UnitForm High = Throwing(speed: 20, angle: 20);
    private static readonly UnitForm Arched = Throwing(speed: 30, angle: 7);
    private static readonly UnitForm Flat = Throwing(speed: 30, angle: 1);

    private readonly Fervor fervor;
    private UnitForm form = High;

    public CTroll() => (Judge, fervor) = (Has(new BerserkerBlood()).Judge, Has(new Fervor()));

    protected internal override UnitForm Form => form;

    public override bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos)
    {
        fervor.CountArrival(target);
        return true;
    }

    public override bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit? unit, Vector3 m_targetPos, int nIndex)
    {
        fervor.CountArrival(unit);
        return base.UseSkill_Projectile_Callback(battleSkillInfo, unit, m_targetPos, nIndex);
    }

    protected override void OnReset() => form = High;

    protected override void Shoot(CUnit target)
    {
        form = Arched;
        base.Shoot(target);
    }

    protected override void StartEntries(in Cast cast)
    {
        if (cast.Type != SkillsType.Summon_Skill)
            form = cast.IsAddition ? Arched : Flat;
        base.StartEntries(cast);
    }

    private static UnitForm Throwing(float speed, float angle) => Shooter(Shot.Arrow(speed, angle, follows: false)) with
    {
        Carriers = new() { [Trajectory.MultipleBullet] = Carriers.Nothing },
        Summoning = Summoning.Always,
        HitsOutliveHim = true,
    };
}
