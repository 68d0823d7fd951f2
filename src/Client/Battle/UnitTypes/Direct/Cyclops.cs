using Engine;

namespace GameHost;

/// <summary>His boulders land like skills, his first great throw needs no cooldown, and a passive of his comes at regular times.</summary>
public sealed class Cyclops : UnitType
{
    private const int OpeningSkill = 30005100;

    private static readonly ShotProfile Boulder = ShotProfile.Bullet(speed: 40, angle: 2);
    private static readonly CombatProfile Own = CArmyShoot.Shooter(Boulder);

    public Cyclops() => Has(new TimedPassive());

    protected internal override CombatProfile Profile => Own;

    /// <summary>The cooldown as the skill has it, whatever effects have made of it.</summary>
    public override int Get_Unit_CD_Time(int sid) => Book.GetSkillsMapContainsKey(sid) is { } skill ? skill.CD : 0;

    protected override void OnSetUp() => Book.ReplenishEnergy(OpeningSkill, -1f, 0f);

    protected override void Shoot(CUnit target)
    {
        if (AttackEntries is [var entry, ..])
            Launch(Boulder, new AimedEntry(entry, target));
    }

    protected override int HitToCancel(int queued) => 0;

    /// <summary>A script can mark a skill so that he stays in its action once.</summary>
    protected override void EndCast(in SkillCast cast)
    {
        if (!cast.Skill._breakIn_logic)
        {
            base.EndCast(cast);
            return;
        }
        cast.Skill._breakIn_logic = false;
        Status.SetAniBrekIn(false);
        Log.Info($"UseSkill_Unit_Callback_Action is  breakin:{cast.Sid}");
    }
}
