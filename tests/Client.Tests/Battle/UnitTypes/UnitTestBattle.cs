using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using GameHost;

/// <summary>
/// A running battle without AI. A test adds soldiers of any kind with skills of its own, gives them orders, and reads which skill entries
/// hit the dummies in which step. Entries are identified by their mark.
/// </summary>
internal sealed class UnitTestBattle : IDisposable
{
    public const int Hp = 1000;

    private const int Militia = 101;
    private const int AttackSid = 19999000;

    /// <summary>Keeps the ids of records unique, since tests may share a game.</summary>
    private static int nextId = 19_000_001;

    private readonly UnitInfo model;
    private readonly List<CUnit> soldiers = [];
    private uint nextTid = 900_000;
    private long start;

    /// <param name="shared">The game to use; null starts a new one.</param>
    public UnitTestBattle(SharedBattle? shared = null)
    {
        Battle = SharedBattle.Start(shared, own: [Militia], enemy: [Militia]).Fight();
        model = new UnitInfo(Battle.Soldiers(Camp.Self).First(soldier => soldier.m_leader == 0).BattleUnitInfo);
        foreach (var bystander in Battle.Soldiers(Camp.Self).Concat(Battle.Soldiers(Camp.Enemy)))
            RemoveFromField(bystander);
    }

    public TestBattle Battle { get; }

    /// <summary>The hits on dummies since <see cref="ClearHits"/>.</summary>
    public List<(int Step, int Mark, CUnit Target)> Hits { get; } = [];

    public IEnumerable<int> Marks => Hits.Select(hit => hit.Mark);

    public IEnumerable<(int Step, int Mark)> Timeline => Hits.Select(hit => (hit.Step, hit.Mark));

    /// <summary>Steps since <see cref="ClearHits"/>.</summary>
    public int CurrentStep => (int)(Time.Steps - start);

    private static BattleSkillsManager Catalogue => BattleSkillsManager.Instance;

    /// <summary>An entry that hits only its target.</summary>
    public static BattleSkillInfo Entry(int mark, Trajectory way = Trajectory.Common, params BattleSkillInfo[] followUps) => new()
    {
        Atk = mark,
        AtkBase = mark,
        Scope = (int)ScopeType.Single,
        _trajectory = (int)way,
        _nocuity = (int)Nocuity.Opposite,
        _impacts = (int)Impacts.Harm,
        _uidExtData = [.. followUps],
    };

    /// <summary>An entry that helps a friendly unit.</summary>
    public static BattleSkillInfo Help(int healing = 0) =>
        Entry(-healing).With(entry => (entry._nocuity, entry._impacts) = ((int)Nocuity.Friendly, (int)Impacts.Assist));

    /// <summary>An entry that hits all enemies around its target, which can be the caster.</summary>
    public static BattleSkillInfo Blast(int mark) =>
        Entry(mark).With(entry =>
        {
            entry.Scope = (int)ScopeType.Part;
            entry._radius = 8f;
            entry.Acount = 99;
        });

    public static BattleSkillInfo FollowUp(int mark, UidExtType type) => Blast(mark).With(entry => entry._uidExtType = (int)type);

    /// <summary>An entry whose only effect is a lasting one with a marker.</summary>
    public static BattleSkillInfo MarkingEntry(SAttribute kind, Identifiers marker, float seconds) => Entry(0).With(entry =>
        entry._sattributeData =
            [new() { _attributesid = (int)kind, _identifiers = (int)marker, _time = seconds, _reset = 1, _conditionLayers = 2 }]);

    /// <summary>A skill without cooldown and delays, whose action takes a second.</summary>
    public static BattleSequenceSkillInfo Skill(params BattleSkillInfo[] entries) => new()
    {
        _utype = (int)SkillsType.Initiative,
        _actionName = ActionName.Skill_Name,
        _actionTime_1 = 1f,
        _radius = 10f,
        _battleSkillInfoVec = [.. entries],
    };

    public static PassiveResults CreateResult(PassiveResultsType type, BattleSkillInfo? entry = null) =>
        new() { _prType = (int)type, _scope = (int)ScopeType.Single, _uidExtData = entry };

    public static BattleSequenceSkillInfo_Pas PassiveSkill(params PassiveResults[] results) =>
        new() { _utype = (int)SkillsType.Passive, _passiveResultsList = [.. results], _passiveConditionsList = [new() { _cid = 1 }] };

    /// <summary>Adds a soldier of the player's side at the origin. Skills and passives without an id get one.</summary>
    /// <param name="attack">The common attack; by default one entry with the mark 1.</param>
    public SoldierBase AddSoldier(
        string kind, BattleSequenceSkillInfo? attack = null, BattleSequenceSkillInfo[]? skills = null,
        BattleSequenceSkillInfo_Pas[]? passives = null, Action<UnitInfo>? change = null)
    {
        attack ??= Skill(Entry(1));
        (attack._sid, attack._battleSkillInfoExtVec) = (AttackSid, [0]);
        var info = new UnitInfo(model) { _scriptName = kind, _hp = Hp, _maxHp = Hp, _baseHp = Hp, _baseAtkSpeed = 1f };
        info._skillTreeDic = (skills ?? []).Prepend(attack).Select(Register).Index().ToDictionary();
        info._passivitySkillTreeDic = (passives ?? []).Select(Register).Index().ToDictionary();
        info._skillInfoExtDic = info._skillTreeDic.Values.Concat(info._passivitySkillTreeDic.Values).ToDictionary(id => id, _ => 1);
        change?.Invoke(info);
        return AddUnit(info, Camp.Self, Vector3.Zero);
    }

    /// <summary>Adds a dummy that only records its hits. By default it stands in front of a soldier at the origin.</summary>
    public CUnit AddDummy(float x = 0f, float z = 2f, Camp camp = Camp.Enemy)
    {
        var info = new UnitInfo(model) { _scriptName = nameof(RecordingDummy), _passivitySkillTreeDic = null };
        var dummy = (RecordingDummy)AddUnit(info, camp, new Vector3(x, 0f, z));
        dummy.Struck = mark => Hits.Add((CurrentStep, mark, dummy));
        return dummy;
    }

    /// <summary>Adds an enemy that effects apply to, unlike a dummy.</summary>
    public SoldierBase AddVictim() => AddSoldier("CApes").With(victim => victim.m_camp = CampIds.Enemy);

    /// <summary>Applies an effect to a unit, which takes one step.</summary>
    public void ApplyEffect(SoldierBase sender, CUnit victim, SAttribute kind, Identifiers marker, float seconds, int layers = 1)
    {
        var entry = MarkingEntry(kind, marker, seconds).With(entry => entry._uid = (int)marker);
        if (sender.m_camp == victim.m_camp)
            (entry._nocuity, entry._impacts) = ((int)Nocuity.Friendly, (int)Impacts.Assist);
        if (layers > 1)
            (entry._sattributeData![0]._additive_s, entry._sattributeData[0]._additive_s_num) = (1, layers);
        for (var i = 0; i < layers; i++)
            sender.Apply(entry, victim, victim.Position);
        Steps(1);
    }

    /// <summary>Clears the recorded hits and restarts the step count.</summary>
    public void ClearHits()
    {
        Hits.Clear();
        start = Time.Steps;
    }

    /// <summary>The marks of the hits that an action causes immediately.</summary>
    public int[] MarksDuring(Action action)
    {
        ClearHits();
        action();
        return [.. Marks];
    }

    /// <summary>Lets a soldier cast a skill immediately, in step 0.</summary>
    public bool Cast(CUnit caster, BattleSequenceSkillInfo skill, CUnit? target, int chosen = -1)
    {
        ClearHits();
        caster.m_curSkillId = skill._sid;
        return caster.UseSkill_Unit(skill._sid, target, chosen, iAction: true, null);
    }

    public void Steps(int count) => Battle.Steps(count);

    /// <summary>Runs steps until the condition holds, and returns the number of that step; −1 after 300 steps.</summary>
    public int FirstStepWhere(Func<bool> holds)
    {
        for (var left = 300; !holds(); Steps(1))
            if (left-- == 0)
                return -1;
        return CurrentStep;
    }

    public static void Kill(CUnit unit) => unit.GetAttributeManager().SetCurHp(0);

    /// <summary>Records a kill as the damage pipeline does.</summary>
    public static void CreditKill(CUnit killer, CUnit victim, int sid = 0)
    {
        killer.m_struckDownCount++;
        killer.m_skillStruckDownCount[sid] = killer.m_skillStruckDownCount.GetValueOrDefault(sid) + 1;
        killer.UpdateStructDown(victim, sid);
    }

    /// <summary>Removes all added units and stops their actions.</summary>
    public void Clear()
    {
        foreach (var unit in soldiers.Where(unit => unit.Exists()))
        {
            unit.StopAllRoutines();
            Battle.Director.Withdraw_A_War(unit.tID, SceneName.Battle);
        }
        soldiers.Clear();
        ClearHits();
    }

    public void Dispose() => Battle.Dispose();

    private static void RemoveFromField(CUnit unit)
    {
        unit.RemoveLogicAI();
        unit.RemoveSelfToGridManager();
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "passiveResultsDic")]
    private static extern ref Dictionary<int, PassiveResults> ResultsOf(BattleSkillsManager catalogue);

    private SoldierBase AddUnit(UnitInfo info, Camp camp, Vector3 position)
    {
        info._camp = (int)camp;
        var record = new UnitSquareInfo { _tid = nextTid += 50, _cid = Militia, _camp = (int)camp, _placeID = 0, _footmanCount = 1 };
        record._units = [info];
        var unit = Battle.Director.Attend_A_War(record, nSupportTroop: false)!.UnitsMap.Values.Single();
        Battle.Logic.m_BattlefieldReports.InitTroopsData(unit.m_Troop!);
        unit.HandleOnInitPostion(position with { Y = CUnit.GroundHeight }, Quaternion.Identity);
        unit.ShowFightIdle(true, false);
        unit.AddSelfToGridManager();
        Battle.Logic.GetBattleUnitMap()[unit.uID] = unit;
        soldiers.Add(unit);
        ClearHits();
        return (SoldierBase)unit;
    }

    public int Register(BattleSequenceSkillInfo skill)
    {
        skill._sid = skill._sid == 0 ? nextId++ : skill._sid;
        skill._battleSkillInfoVec!.ForEach(entry => Register(entry));
        Catalogue.BattleSequenceSkillInfoDic[skill._sid] = skill;
        return skill._sid;
    }

    private int Register(BattleSkillInfo entry)
    {
        entry._uid = nextId++;
        entry._uidExtData?.ForEach(followUp => Register(followUp));
        Catalogue.BattleSkillInfoDic[entry._uid] = entry;
        return entry._uid;
    }

    private int Register(BattleSequenceSkillInfo_Pas passive)
    {
        passive._psid = passive._psid == 0 ? nextId++ : passive._psid;
        foreach (var result in passive._passiveResultsList!)
        {
            (result._rid, result._uidExt) = (nextId++, result._uidExtData is { } entry ? Register(entry) : 0);
            ResultsOf(Catalogue)[result._rid] = result;
        }
        Catalogue.BattleSequenceSkillInfo_PasDic[passive._psid] = passive;
        return passive._psid;
    }
}

/// <summary>Records the mark of every test entry that hits it, and takes no damage.</summary>
internal sealed class RecordingDummy : SoldierBase
{
    public Action<int>? Struck { get; set; }

    protected internal override CombatBehaviourProfile Profile { get; } = new();

    public override void ReceiveOneFightInfo(BattleFightInfo info)
    {
        var message = (BattleHarmInfo)info;
        if (message.hp < 0)
            Struck?.Invoke(-message.hp);
        Executor.ReturnEffectsOf(message);
        Executor.ReturnHarmInfoPrefabToPool(message);
    }
}

internal static class TestRecordExtensions
{
    /// <summary>Modifies a record within an expression.</summary>
    public static T With<T>(this T record, Action<T> change) where T : class
    {
        change(record);
        return record;
    }
}
