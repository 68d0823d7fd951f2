using Engine;

namespace GameHost;

/// <summary>Giant whose attacks land like skills. Its opening skill starts without cooldown, and it regularly casts a passive.</summary>
public sealed class Cyclops : SoldierBase
{
    private const int OpeningSkill = 30005100;

    private static readonly ProjectileFlightProfile Boulder = ProjectileFlightProfile.Bullet(speed: 40, angle: 2);
    private static readonly CombatBehaviourProfile Own = CArmyShoot.Shooter(Boulder);

    public Cyclops() => AddAbility(new CooldownPassiveAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>Returns the skill's original cooldown, ignoring effects that modify it.</summary>
    public override int Get_Unit_CD_Time(int sid) => Book.GetSkillsMapContainsKey(sid) is { } skill ? skill.CD : 0;

    protected override void OnSetUp() => Book.ReplenishEnergy(OpeningSkill, -1f, 0f);

    protected override void Shoot(CUnit target)
    {
        if (AttackEntries is [var effect, ..])
            Launch(Boulder, new SkillDeliveryRequest(effect, target));
    }

    protected override int HitToCancel(int queuedHitCount) => 0;

    /// <summary>
    /// Ends the action of a cast. If a script has set the skill's flag <c>_breakIn_logic</c>, only clears the flag: the unit still counts
    /// as casting.
    /// </summary>
    protected override void EndCast(in SkillCastPlan plan)
    {
        if (!plan.Skill._breakIn_logic)
        {
            base.EndCast(plan);
            return;
        }
        plan.Skill._breakIn_logic = false;
        Status.SetAniBrekIn(false);
        Log.Info($"UseSkill_Unit_Callback_Action is  breakin:{plan.Sid}");
    }
}
