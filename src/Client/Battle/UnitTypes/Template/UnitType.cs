using Engine;

namespace GameHost;

/// <summary>
/// What all kinds of soldier do alike: live, attack, cast and switch their passives. A kind gives its <see cref="Profile"/>, takes the
/// <see cref="UnitAbility"/>s it shares with others, and overrides the steps that are its own. This part is the life cycle.
/// </summary>
public abstract partial class UnitType : CUnit
{
    private const float MinTime = 1e-6f;

    private UnitAbility[] abilities = [];
    private HeroAI? ai;
    private bool isSetUp;

    protected internal abstract CombatProfile Profile { get; }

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
        // A new life begins without bonuses: there is nothing to take back of the last one's.
        if (!isSetUp)
            return;
        foreach (var unitAbility in abilities)
            unitAbility.OnClean();
        OnClean();
    }

    /// <summary>Scripts learn only from those who jump whether there was a victory to show.</summary>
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

    /// <summary>Gives the kind a mechanism. For its constructor.</summary>
    protected T Has<T>(T mechanism) where T : UnitAbility
    {
        mechanism.Unit = this;
        abilities = [.. abilities, mechanism];
        return mechanism;
    }

    /// <summary>A life begins, or the soldier is put back into formation for the next wave: forget what happened in the fight.</summary>
    protected virtual void OnReset() { }

    /// <summary>A life begins, after the reset and with the skills learned: look up passives. Hit points are still 0.</summary>
    protected virtual void OnSetUp() { }

    /// <summary>Ends each step of a running fight in which he is not paused, also while he lies dead.</summary>
    protected virtual void OnStep() { }

    /// <summary>His effects were taken off, at his death or the end of a wave: take back own bonuses too.</summary>
    protected virtual void OnClean() { }

    private void Learn(UnitInfo info)
    {
        GetPassivenessManager().InitPassivitySkillTree(info);
        Book.InitCommonSkillTree(info);
        Book.InitSkillTree(info);
        if (Profile.LearnsProfession)
            Book.InitProfessionalSkill(info);
    }
}
