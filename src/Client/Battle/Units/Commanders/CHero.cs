using Engine;

namespace GameHost;

/// <summary>
/// The commander of a camp. He has no body; he casts the army's weapons, which cool down, and its hero's skill, which needs energy.
/// Weapons that are cast soon after one another can set off a combo. A skill's id tells its kind; see <see cref="SkillFamily"/>.
/// </summary>
public sealed partial class CHero : Component
{
    private readonly TimedEffects effects;

    private BattleManager battleManager = null!;
    private SceneObject artifactLinePos = null!;
    private LordStruct lordStructInfo;
    private bool skipStatus;
    private int camp;

    public CHero() => effects = new TimedEffects(this);

    public BattlefieldLogic Battlefield { get; private set; } = null!;

    /// <summary>Cooldowns, energy and combos stand still.</summary>
    public bool Pause { get; set; }

    private BattleSkillsLogic Executor => Battlefield.m_skillLogic;

    /// <summary>Only his camp tells him from the other; his hits carry neither name nor ids.</summary>
    public void initHero(string _name, uint _uid, uint _tid, int __camp, BattleManager bmgr)
    {
        (camp, battleManager, Battlefield) = (__camp, bmgr, bmgr.GetBattlefieldLodgic());
        Pause = skipStatus = needsCharge = false;
        ClearData();
        initGodSkillChargedData();
        (energy, charges, linkSkillTime) = (0f, 0, 0f);
    }

    /// <summary>Between waves he keeps his energy and cooldowns; a restart is like a fresh battle.</summary>
    public void ResetData(bool isRestart)
    {
        StopCasts();
        charges = 0;
        if (!isRestart)
            return;
        initGodSkillChargedData();
        energy = 0f;
        ForgetUses();
        foreach (var sid in _skillsMap.Keys)
            ReSetSkillCD(sid);
    }

    /// <summary>Takes all his skills; his energy stays.</summary>
    public void ClearData()
    {
        StopCasts();
        RemoveAllSkill();
        MainSkillTree.Clear();
        _skillsPasMap.Clear();
        ClearDictTroop();
        ForgetCombos();
    }

    internal void StopCasts()
    {
        effects.StopAll();
        StopAllRoutines();
        SwitchGodLight(false);
    }

    public void SetPause(bool pause) => Pause = pause;

    public void SetSkip(bool skip) => skipStatus = skip;

    public bool GetSkip() => skipStatus;

    public int GetCamp() => camp;

    public LordStruct GetLordStruct_Info() => lordStructInfo;

    public void SetLordStruct_Info(float nPower, float nDef, float nIntelligence, float nMdef) =>
        lordStructInfo = new LordStruct { m_power = nPower, m_def = nDef, m_Intelligence = nIntelligence, m_mdef = nMdef };

    protected override void OnCreate() => artifactLinePos = new SceneObject("m_ArtifactLinePos", Owner.Parent);

    protected override void OnFixedStep()
    {
        if (Pause || Battlefield is not { IsFighting: true })
            return;
        cooldowns.Tick();
        UpdateCharged();
        UpdateCombinationOrder();
        FireWaitingCombo();
    }

    protected override void OnDestroyed()
    {
        ClearData();
        RemovAddTroopsCallback();
        Game.Current.Objects.Destroy(artifactLinePos);
    }
}
