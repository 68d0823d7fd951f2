using System.Collections;
using System.Numerics;
using System.Reflection;
using GameHost;

/// <summary>
/// A battle that stays in its deployment phase: the soldiers stand still, but their effects run. Effects are written as in the game's
/// tables, and pass through the whole pipeline from the sender's executor to the receiver.
/// </summary>
internal sealed class EffectTestBattle : IDisposable
{
    public const int Sid = 10101001;

    /// <summary>Keeps the ids of effect units unique, since tests may share a game.</summary>
    private static int lastUid = 990_000_000;

    private readonly Queue<CUnit> recruits;

    /// <param name="shared">The game to use; null starts a new one.</param>
    public EffectTestBattle(SharedBattle? shared = null)
    {
        Battle = SharedBattle.Start(shared, own: [101], enemy: [101, 101, 101, 101, 101]);
        recruits = new(Battle.Soldiers(Camp.Enemy).Where(soldier => soldier.m_leader == 0));
        Sender = ResetSoldier(Battle.Soldiers(Camp.Self).First(soldier => soldier.m_leader == 0));
        Battle.Run("S, B, Q = Kinds.SAttribute, Kinds.SBuffType, Kinds.Sequelae");
    }

    public TestBattle Battle { get; }

    public BattlefieldLogic Logic => Battle.Logic;

    public BattleSkillsLogic Executor => Logic.m_skillLogic!;

    public CUnit Sender { get; }

    /// <summary>All values of a soldier's record by name, for comparison. Values of 0 are left out.</summary>
    public static Dictionary<string, string> RecordOf(CUnit soldier)
    {
        var values = new Dictionary<string, string> { ["interval"] = $"{soldier.GetInitiativenessManager().GetCommonAtkCD()}" };
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        FieldInfo[] fields = [.. typeof(UnitHotData).GetFields(Own), .. typeof(CunitBase).GetFields(Own)];
        foreach (var field in fields.Where(f => !f.Name.Contains("show", StringComparison.OrdinalIgnoreCase)))
            Note(field.Name, field.GetValue(soldier));
        foreach (var property in typeof(CunitBase).GetProperties(Own))
            Note(property.Name, property.GetValue(soldier));
        Note("observers", soldier.ObserveList.Count);
        Note("common", soldier.GetInitiativenessManager().GetCommonSkill()._battleSkillInfoVec![0]._additionalDamagePercent_Phy);
        return values;

        void Note(string name, object? value)
        {
            if (value is IDictionary map)
                map.Keys.Cast<object>().ToList().ForEach(key => Note($"{name}.{key}", map[key]));
            else if (value is ValueType and not IFormattable and not bool)
                value.GetType().GetFields(Own).ToList().ForEach(part => Note($"{name}.{part.Name}", part.GetValue(value)));
            else if (Text(value) is not ("" or "0.000" or "-0.000") and var text)
                values[name] = text;
        }

        static string Text(object? value) => value is IFormattable number ? number.ToString("F3", null) : $"{value}";
    }

    /// <summary>The names of the record's fields that have changed.</summary>
    public static string Changes(Dictionary<string, string> before, CUnit soldier)
    {
        var now = RecordOf(soldier);
        var changed = before.Keys.Union(now.Keys).Where(name => before.GetValueOrDefault(name) != now.GetValueOrDefault(name));
        return string.Join(' ', changed.Select(name => name.Split('.')[0]).Distinct().Order(StringComparer.Ordinal));
    }

    /// <summary>Processes a soldier's hits as his troop does in each step of a battle, but without the roll for a miss.</summary>
    public static void ProcessHits(CUnit soldier)
    {
        for (var i = 0; i < soldier.FightInfo.Count; i++)
            soldier.UpdateFightInfoDetail((BattleHarmInfo)soldier.FightInfo[i]);
        soldier.RemoveAllFightInfo();
        soldier.GetBufferManager().UpdateFightInfoDetail_Attribute();
        soldier.GetBufferManager().UpdateFightInfoDetail_Sequelaee();
    }

    /// <summary>Returns a soldier in its initial state: 1000 HP, 100 MP, attack 100, no defence, speed 5.</summary>
    public CUnit TakeFreshSoldier() => ResetSoldier(recruits.Dequeue());

    /// <summary>An effect unit that cannot miss and deals true damage.</summary>
    public BattleSkillInfo Effects(string effects, string more = "")
    {
        Battle.Run($"Drill = {{ With({{ {more} }}, Bless({{ {effects} }}, {{ uid = {++lastUid}, harmType = 0 }})) }}");
        BattleSkillsManager.Instance.initConfig("Drill");
        var unit = BattleSkillsManager.Instance.BattleSkillInfoDic[lastUid];
        unit._sid = Sid;
        return unit;
    }

    public CUnit Apply(CUnit receiver, string effects, string more = "") => Apply(receiver, Effects(effects, more));

    public CUnit Apply(CUnit receiver, BattleSkillInfo effects)
    {
        Executor.AssistFuntion(Sender, receiver, effects, Vector3.Zero);
        ProcessHits(receiver);
        return receiver;
    }

    /// <summary>Runs steps, and ends the soldier's expired effects in each.</summary>
    public void RunEffects(CUnit soldier, float seconds)
    {
        for (var step = (int)MathF.Round(seconds * 50f); step > 0; step--)
        {
            Battle.Steps(1);
            ProcessHits(soldier);
        }
    }

    public void Dispose() => Battle.Dispose();

    private static CUnit ResetSoldier(CUnit soldier)
    {
        var attributes = soldier.GetAttributeManager();
        attributes.SetHp(1000, 1000);
        attributes.SetMp(100, 100);
        attributes.SetAandD(100, 0, 0);
        attributes.SetSpeed(5f, 10f);
        attributes.SetLordStruct_Info(0f, 0f, 0f, 0f);
        soldier.AtkExt = 0;
        soldier.m_Morale = 0;
        soldier.CurTargetUnit = null;
        soldier.BFLogic.GetBattleUnitMap().TryAdd(soldier.uID, soldier);
        return soldier;
    }
}
