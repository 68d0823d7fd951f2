using System.Numerics;
using GameHost;

/// <summary>
/// A battle of simple soldiers before its start. They neither move nor process their hit messages, so a test can place them, deliver an
/// effect unit and read the messages that have arrived.
/// </summary>
public abstract class SkillTestBattle : IDisposable
{
    protected const int Footmen = 901;
    protected const int Bowmen = 902;
    protected const int CommonAttack = 10901000;

    private const string Corps = """
        for id, kind in pairs { [901] = { 1, Kinds.Army_Race.Army_Human }, [902] = { 4, Kinds.Army_Race.Army_Hell } } do
          Corps {
            id = id, type = kind[1], race = kind[2], formation = 1, count = 24, name = { en = "" }, des = { en = "" },
            soldier = { figure = "swordsman", scriptName = "CFootman", atk = 155 }, leader = { leader = 1, hp = 2000, atk = 200 },
            attack = { radius = 1, effects = { Strike { Harm(100) } } }, skills = {},
          }
        end
        """;

    /// <param name="tables">Script that defines further skills.</param>
    protected SkillTestBattle(string tables = "")
    {
        var army = TestBattle.Army(Footmen, Bowmen);
        Battle = new TestBattle($"{{ own = {{ {army} }}, enemy = {{ {army} }}, seconds = 0 }}", $"{Corps}\n{tables}");
        Battle.StepUntil(() => Battle.Logic.GetBattleUnitMap().Count == Everybody.Count());
        (Own, Foes) = (RankAndFile(Camp.Self), RankAndFile(Camp.Enemy));
    }

    private protected TestBattle Battle { get; }

    /// <summary>The footmen's troop without its leader.</summary>
    protected List<CUnit> Own { get; }

    protected List<CUnit> Foes { get; }

    protected CUnit Sender => Own[0];

    protected BattleSkillsLogic Executor => Battle.Logic.m_skillLogic!;

    protected IEnumerable<CUnit> Everybody => Battle.Soldiers(Camp.Self).Concat(Battle.Soldiers(Camp.Enemy));

    public void Dispose()
    {
        Battle.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static BattleSkillInfo Harm(ScopeType scope = ScopeType.Single, params SattributeData[] entries) => new(5)
    {
        _uid = 7,
        Scope = (int)scope,
        _nocuity = (int)Nocuity.Opposite,
        _impacts = (int)Impacts.Harm,
        Atk = 10,
        Acount = 99,
        _sattributeData = [.. entries],
    };

    protected static BattleSkillInfo Help(ScopeType scope = ScopeType.Single, params SattributeData[] entries)
    {
        var effect = Harm(scope, entries);
        effect._nocuity = (int)Nocuity.Friendly;
        effect._impacts = (int)Impacts.Assist;
        effect.Atk = -10;
        return effect;
    }

    /// <summary>Area queries find only units that were placed.</summary>
    protected static CUnit Place(CUnit unit, float x, float z, float heading = 0f)
    {
        (unit.Owner.Position, unit.Owner.EulerAngles) = (new Vector3(x, 0f, z), Vector3.UnitY * heading);
        unit.AddSelfToGridManager();
        return unit;
    }

    protected static void Kill(CUnit unit) => unit.GetAttributeManager().SetCurHp(0);

    /// <summary>Delivers an effect unit and returns the units that get a message, in the order of their troops.</summary>
    protected List<CUnit> FindReceivers(BattleSkillInfo effect, CUnit? target, int index = 0, Vector3? point = null, CUnit? sender = null)
    {
        ForgetMessages();
        Executor.Skill_Logic_IE(target, point ?? target!.Owner.Position, effect, sender ?? Sender, index);
        return [.. Everybody.Where(unit => unit.FightInfo.Count > 0)];
    }

    /// <summary>Returns the message that a harmful effect unit sends to the first enemy.</summary>
    protected BattleHarmInfo Message(BattleSkillInfo effect, SkillCasterRef? casterRef = null)
    {
        Foes[0].RemoveAllFightInfoExt();
        Executor.HarmFunction(casterRef ?? Sender, Foes[0], effect, Vector3.Zero);
        return (BattleHarmInfo)Foes[0].FightInfo[0];
    }

    protected void ForgetMessages()
    {
        foreach (var unit in Everybody)
            unit.RemoveAllFightInfoExt();
    }

    protected void EvaluatePassives(bool clean = false) => Executor.UpdateExt(Battle.Logic.TroopObjDic, clean);

    private List<CUnit> RankAndFile(Camp camp) =>
    [
        .. Battle.Troops(camp).Single(troop => troop.Race == (int)Army_Race.Army_Human).UnitsMap.Values
            .Where(unit => unit.GetAttributeManager().GetLeader() == 0),
    ];
}
