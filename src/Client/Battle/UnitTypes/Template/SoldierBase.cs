using Engine;

namespace GameHost;

/// <summary>
/// Base class of all types of soldier: life cycle, attacks, casts and passives. A type provides a <see cref="Profile"/>, adds shared
/// <see cref="UnitAbility"/> objects and overrides individual steps. This file contains the life cycle.
/// </summary>
public abstract partial class SoldierBase : CUnit
{
    private const float MinTime = 1e-6f;

    private UnitAbility[] abilities = [];
    private HeroAI? ai;
    private bool isSetUp;

    protected internal abstract CombatBehaviourProfile Profile { get; }

    protected internal InitiativenessManager Book => GetInitiativenessManager();

    protected internal StatusManager Status => GetStatusManager();

    protected internal BattleSkillsLogic Executor => BFLogic.m_skillLogic;

    public sealed override void init(uint tid, uint id, string name, int mid, string scripts, BattleManager gameMgr, UnitInfo info)
    {
        isSetUp = false;
        Owner.Active = true;
        base.init(tid, id, name, mid, scripts, gameMgr, info);
        ReSetData();
        ForgetDeathReaction();
        Learn(info);
        AI = ai;
        foreach (var unitAbility in abilities)
            unitAbility.OnSetUp();
        OnSetUp();
        isSetUp = true;
    }

    public override void uninit()
    {
        Book.SetAtkCurTime(0f);
        Book.UnInitSkillTree();
        GetPassivenessManager().UnInitPassivitySkillTree();
    }

    public sealed override void ReSetData()
    {
        base.ReSetData();
        hits.Clear();
        m_skillHiteList.Clear();
        neighbours.Clear();
        EndAttack();
        EndAction();
        if (!Profile.KeepsDeathReaction)
            ForgetDeathReaction();
        foreach (var unitAbility in abilities)
            unitAbility.OnReset();
        OnReset();
    }

    public sealed override void CleanAllAttribute()
    {
        base.CleanAllAttribute();
        // A new life starts without bonuses, so there is nothing to revert.
        if (!isSetUp)
            return;
        foreach (var unitAbility in abilities)
            unitAbility.OnClean();
        OnClean();
    }

    /// <summary>Returns whether a victory pose was played; always true for types whose casts do not wait for jumps.</summary>
    public override bool ShowVictory() => base.ShowVictory() || !AwaitsJumps;

    protected override void OnCreate()
    {
        base.OnCreate();
        ai = HeroAIFactory.Inst.CreateAI(this, GetType().Name);
    }

    protected sealed override void OnFixedStep()
    {
        if (!IsFighting)
            return;
        base.OnFixedStep();
        _skillTime = _skillTime <= MinTime ? 0f : _skillTime - Time.FixedStep;
        Book.UpdateAtkCurTime(Time.FixedStep);
        StepHits();
        StepAttackInterval();
        Book.UpdateSkillCD();
        foreach (var unitAbility in abilities)
            unitAbility.OnStep();
        OnStep();
    }

    /// <summary>Adds an ability to this unit, and returns it. Call it in the constructor of the unit type.</summary>
    protected T AddAbility<T>(T ability) where T : UnitAbility
    {
        ability.Unit = this;
        abilities = [.. abilities, ability];
        return ability;
    }

    /// <summary>Called at the start of a life and when the unit returns to formation for the next wave. Clear combat state here.</summary>
    protected virtual void OnReset() { }

    /// <summary>
    /// Prepares the unit type for a new life. Called after the reset and after the skills were learned. Look up passives here; hit points
    /// are still 0.
    /// </summary>
    protected virtual void OnSetUp() { }

    /// <summary>
    /// Runs the unit type's own rules. Called at the end of each fixed step of a running fight while the unit is
    /// not paused, even if it is dead.
    /// </summary>
    protected virtual void OnStep() { }

    /// <summary>
    /// Reverts the unit type's own bonuses. Called when the unit's effects are removed, at its death or at the end of a wave.
    /// </summary>
    protected virtual void OnClean() { }

    private void Learn(UnitInfo info)
    {
        GetPassivenessManager().InitPassivitySkillTree(info);
        Book.InitCommonSkillTree(info);
        Book.InitSkillTree(info);
        if (Profile.LearnsProfessionalSkill)
            Book.InitProfessionalSkill(info);
    }
}
