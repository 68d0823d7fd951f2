using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

// The common attack: a queue of pending hits, with the attack interval timed separately.
public abstract partial class SoldierBase
{
    private readonly List<QueuedHit> hits = new(2);
    private bool isAttacking;
    private float attackTime;

    protected internal ReadOnlySpan<BattleSkillInfo> AttackEntries => Book.GetCommonSkill().Entries;

    /// <summary>
    /// Whether the time until the next common attack keeps running while the unit casts a skill, so that casts do not delay its attacks.
    /// </summary>
    protected virtual bool AttacksThroughCasts => false;

    private bool IsUnavailable => UnitIsDead() || (Profile.CannotActWhileUntargetable && Unit_Void());

    public override bool PlayAttack(CUnit? unit, bool iCase, int nSelect)
    {
        if (!iCase || m_Pause || IsUnavailable || Unmovable() || iActionSkilling || m_Speed_Action == 0f)
            return false;
        Book.SetAtkCurTime(0f);
        Book.SetSkillIDCur(0);
        if (!unit.Exists())
            return true;
        (isAttacking, attackTime) = (true, 0f);
        QueueHits(unit, nSelect);
        return true;
    }

    public override void BreakInCommonAttack(string message, bool isCompel)
    {
        if (!isCompel || m_Pause)
            return;
        if (EnterFightStance() && !AttacksThroughCasts)
            isAttacking = false;
        CancelOneHit();
    }

    public override bool Common_Atk_Callback(int id, SceneObject? target)
    {
        EnterFightStance(atOnce: m_skipStatus);
        return true;
    }

    /// <summary>Queues the hits of one common attack on the target: one for each effect unit of the attack.</summary>
    /// <param name="additionIndex">Index of the addition skill's effect unit that replaces the attack; negative if none.</param>
    protected virtual void QueueHits(CUnit target, int additionIndex)
    {
        foreach (var effect in AttackEntries)
            QueueHit(target, additionIndex, Shoots(target, effect));
    }

    protected void QueueHit(CUnit target, int additionIndex, bool isShot)
    {
        var delay = additionIndex < 0 ? Book.GetCommonSkill()._delay_logic / m_Speed_Action : 0f;
        hits.Add(new QueuedHit(target, additionIndex, isShot, delay));
    }

    /// <summary>
    /// Whether the unit shoots at the target with the next hit of its common attack,
    /// instead of hitting in melee. Decided when the hit is queued.
    /// </summary>
    protected virtual bool Shoots(CUnit target, BattleSkillInfo? effect) =>
        Profile.AttackShot is not null && !(Profile.MeleeRange is { } reach && Vector3.Distance(Position, target.Position) <= reach);

    protected virtual void PlayAttackClip(bool isShot) =>
        Status.PlayAction((isShot ? Profile.ShotClips : Profile.StrikeClips).Choose(m_leader != 0));

    /// <summary>
    /// Carries out a melee hit of the common attack: applies all effect units of the attack to
    /// the target, and starts to deliver those of the attached passives that the profile selects.
    /// </summary>
    protected virtual void Strike(CUnit target)
    {
        foreach (var effect in AttackEntries)
            StrikeWith(effect, target);
        if (Profile.MeleePassiveSelection != MeleePassiveSelectionMode.None)
            AttachedPassiveEffectDelivery.Start(this, Book.GetCommonSkill(), target);
    }

    protected void StrikeWith(BattleSkillInfo effect, CUnit target)
    {
        if (Profile.MeleePassiveSelection != MeleePassiveSelectionMode.None)
            effect._mainTargetUnitId = target.uID;
        if (effect.IsForOneTarget)
            Executor.HarmFunction(this, target, effect, target.Position);
        else
            Apply(effect, target, target.Position);
    }

    /// <summary>Carries out a ranged hit of the common attack: launches a projectile that carries the attack's first effect unit.</summary>
    protected virtual void Shoot(CUnit target) => LaunchAttack(target);

    /// <summary>
    /// Called when a hit of the common attack is due but its target no longer exists. Does nothing unless the unit type overrides it.
    /// </summary>
    protected virtual void LandWithoutTarget() { }

    /// <summary>
    /// Returns which of the queued hits is cancelled when the common attack is interrupted, as an index; by default the last. The others
    /// still land.
    /// </summary>
    protected virtual int HitToCancel(int queuedHitCount) => queuedHitCount - 1;

    /// <summary>
    /// Plays the idle clip of a fighting soldier; if <paramref name="atOnce"/> is false, the animation
    /// blends into it. Does nothing and returns false if the unit is dead or the fight is over.
    /// </summary>
    protected internal bool EnterFightStance(bool atOnce = true) => !UnitIsDead() && !BFLogic.OverFight && Status.PlayFightIdle(atOnce);

    private void EndAttack() => (isAttacking, attackTime) = (false, 0f);

    private void CancelOneHit()
    {
        if (hits.Count > 0)
            CollectionsMarshal.AsSpan(hits)[HitToCancel(hits.Count)].IsBroken = true;
    }

    /// <summary>
    /// Advances the queued hits of common attacks by one step. All of them count down, but only the first is processed: its clip starts in
    /// one step, and it lands in a later one.
    /// </summary>
    private void StepHits()
    {
        if (hits.Count == 0 || UnitIsDead())
            return;
        var queue = CollectionsMarshal.AsSpan(hits);
        foreach (ref var hit in queue)
            hit.TimeLeft -= Time.FixedStep;
        var first = queue[0];
        if (!first.HasStarted)
        {
            queue[0].HasStarted = true;
            if (first is { Addition: < 0, IsBroken: false })
                PlayAttackClip(first.IsShot);
        }
        else if (first.TimeLeft <= 0f)
        {
            hits.RemoveAt(0);
            Land(first);
        }
    }

    private void Land(in QueuedHit hit)
    {
        var target = hit.Target.Unit;
        if (hit.IsBroken)
            EndAttack();
        else if (hit.Addition >= 0)
            CastAddition(target, hit.Addition);
        else if (target is null)
            LandWithoutTarget();
        else if (hit.IsShot)
            Shoot(target);
        else
            Strike(target);
    }

    private void CastAddition(CUnit? target, int index)
    {
        if (target is null)
            return;
        if (Book.GetCommonSkill_Addition() is { } addition)
            UseSkill_Unit(addition._sid, target, index, true, null);
        if (Profile.AdditionEndsAttack)
            EndAttack();
    }

    private void StepAttackInterval()
    {
        if (!isAttacking || (iActionSkilling && !AttacksThroughCasts))
            return;
        attackTime += Time.FixedStep;
        if (attackTime * 1000f < Book.GetCommonAtkCD())
            return;
        EndAttack();
        iActionSkilling = false;
        Common_Atk_Callback(Book.GetCommonSkill()._sid, Owner);
    }
}
