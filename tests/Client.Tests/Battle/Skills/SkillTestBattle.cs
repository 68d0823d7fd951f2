using System.Numerics;
using GameHost;

/// <summary>
/// A battle of plain footmen who have not begun to fight. Nobody moves and nobody works off his messages, so a test puts the
/// soldiers where it wants them, delivers an effect unit and reads what has arrived.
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

    /// <param name="tables">More skills.</param>
    protected SkillTestBattle(string tables = "")
    {
        var army = TestBattle.Army(Footmen, Bowmen);
        Battle = new TestBattle($"{{ own = {{ {army} }}, enemy = {{ {army} }}, seconds = 0 }}", $"{Corps}\n{tables}");
        Battle.StepUntil(() => Battle.Logic.GetBattleUnitMap().Count == Everybody.Count());
        (Own, Foes) = (RankAndFile(Camp.Self), RankAndFile(Camp.Enemy));
    }

    private protected TestBattle Battle { get; }

    /// <summary>Of the footmen's troops, without the leaders.</summary>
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
        (effect._nocuity, effect._impacts, effect.Atk) = ((int)Nocuity.Friendly, (int)Impacts.Assist, -10);
        return effect;
    }

    /// <summary>Only those who were put somewhere are found by areas.</summary>
    protected static CUnit Place(CUnit unit, float x, float z, float heading = 0f)
    {
        (unit.Owner.Position, unit.Owner.EulerAngles) = (new Vector3(x, 0f, z), Vector3.UnitY * heading);
        unit.AddSelfToGridManager();
        return unit;
    }

    protected static void Kill(CUnit unit) => unit.GetAttributeManager().SetCurHp(0);

    /// <summary>Who gets a message from the delivery, in the order of the troops.</summary>
    protected List<CUnit> FindReceivers(BattleSkillInfo effect, CUnit? target, int index = 0, Vector3? point = null, CUnit? sender = null)
    {
        ForgetMessages();
        Executor.Skill_Logic_IE(target, point ?? target!.Owner.Position, effect, sender ?? Sender, index);
        return [.. Everybody.Where(unit => unit.FightInfo.Count > 0)];
    }

    /// <summary>The message that harm leaves on the first foe.</summary>
    protected BattleHarmInfo Message(BattleSkillInfo effect, Caster? caster = null)
    {
        Foes[0].RemoveAllFightInfoExt();
        Executor.HarmFunction(caster ?? Sender, Foes[0], effect, Vector3.Zero);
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
