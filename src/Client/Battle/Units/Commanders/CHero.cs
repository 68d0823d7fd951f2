using Engine;

namespace GameHost;

/// <summary>
/// The commander of a camp, who has no body. Casts the army's weapons, which have cooldowns, and its hero's skill, which needs energy.
/// Weapons cast in quick succession can trigger a combo. The id of a skill determines its kind; see <see cref="SkillSourceKind"/>.
/// </summary>
public sealed partial class CHero : Component
{
    private readonly TemporaryVisualEffectPlayer player;

    private BattleManager battleManager = null!;
    private SceneObject artifactLinePos = null!;
    private LordStruct lordStructInfo;
    private bool skipStatus;
    private int camp;

    public CHero() => player = new TemporaryVisualEffectPlayer(this);

    public BattlefieldLogic Battlefield { get; private set; } = null!;

    /// <summary>True stops cooldowns, energy and combos.</summary>
    public bool Pause { get; set; }

    private BattleSkillsLogic Executor => Battlefield.m_skillLogic;

    /// <summary>Prepares the commander for a battle. Only the camp identifies it: name and ids are ignored.</summary>
    public void initHero(string _name, uint _uid, uint _tid, int __camp, BattleManager bmgr)
    {
        camp = __camp;
        battleManager = bmgr;
        Battlefield = bmgr.GetBattlefieldLodgic();
        Pause = skipStatus = collectsEnergy = false;
        ClearData();
        initGodSkillChargedData();
        energy = 0f;
        charges = 0;
        linkSkillTime = 0f;
    }

    /// <summary>Resets the commander. Energy and cooldowns are kept between waves, and reset for a restart.</summary>
    public void ResetData(bool isRestart)
    {
        StopCasts();
        charges = 0;
        if (!isRestart)
            return;
        initGodSkillChargedData();
        energy = 0f;
        ClearComboProgress();
        foreach (var sid in _skillsMap.Keys)
            ReSetSkillCD(sid);
    }

    /// <summary>Removes all skills. The energy is kept.</summary>
    public void ClearData()
    {
        StopCasts();
        RemoveAllSkill();
        MainSkillTree.Clear();
        _skillsPasMap.Clear();
        ClearDictTroop();
        ClearCombos();
    }

    internal void StopCasts()
    {
        player.StopAll();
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
