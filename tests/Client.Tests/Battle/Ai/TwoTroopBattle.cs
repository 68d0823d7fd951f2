using System.Numerics;
using Engine;
using GameHost;

/// <summary>
/// A battle of two troops of <see cref="CRecordingUnit"/>, all idle at the edges of the field. A test places and releases those that it
/// needs. The player's soldiers have the given skills, whose cooldowns of one minute have just started.
/// </summary>
internal sealed class TwoTroopBattle : IDisposable
{
    public const int OwnCorps = 901;
    public const int EnemyCorps = 902;

    /// <param name="skills">Skills as in a corps table, without name and cooldown. Skills without effects deal a hit.</param>
    /// <param name="soldier">Further fields of the player's soldiers.</param>
    /// <param name="attack">Further fields of their common attack.</param>
    /// <param name="battle">Further fields of the battle.</param>
    /// <param name="tables">Script that runs before the corps are defined.</param>
    public TwoTroopBattle(string skills = "", string soldier = "", string attack = "", string battle = "", string tables = "")
    {
        Battle = new TestBattle($"{{ own = {{ [2] = {OwnCorps} }}, enemy = {{ [2] = {EnemyCorps} }}, seconds = 0, {battle} }}", $$"""
            local function corps(id, skills, soldier, attack)
              local text = { en = "Drill", zh_cn = "操练" }
              attack.radius, attack.actionName = 1, "Attack"
              for _, skill in ipairs { attack, unpack(skills) } do
                skill.name, skill.des, skill.radius, skill.isSteady = text, text, skill.radius or 10, true
                skill.effects = skill.effects or { Strike { Harm(100) } }
                skill.cd = skill ~= attack and 60000 or nil
              end
              soldier.figure, soldier.scriptName, soldier.hp = "footman", "CRecordingUnit", 100000
              Corps {
                id = id, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human, formation = 2, count = 8,
                name = text, des = text, soldier = soldier, leader = { leader = 1 }, attack = attack, skills = skills,
              }
            end
            Move, Aim, When = Kinds.MoveType, Kinds.DesType, Kinds.ConditionType
            {{tables}}
            corps({{EnemyCorps}}, {}, {}, {})
            corps({{OwnCorps}}, { {{skills}} }, { {{soldier}} }, { {{attack}} })
            """);
        Battle.Fight().StepUntil(() => Battle.Logic.GetBattleUnitMap().Values.All(unit => !unit.m_BehaviorTreeReady));
        (Own, Enemy) = (PlaceOutside(Camp.Self, -40f), PlaceOutside(Camp.Enemy, 40f));
    }

    public TestBattle Battle { get; }

    /// <summary>The leader comes last.</summary>
    public CRecordingUnit[] Own { get; }

    public CRecordingUnit[] Enemy { get; }

    /// <summary>The id of the n-th skill of the player's soldiers; 0 is the common attack.</summary>
    public static int Skill(int n) => 10_000_000 + OwnCorps * 1000 + n;

    /// <summary>Ends the cooldown of a unit's n-th skill, and returns the skill.</summary>
    public static BattleSequenceSkillInfo MakeReady(CUnit unit, int n)
    {
        unit.GetInitiativenessManager().ReplenishEnergy(Skill(n), -1, 0);
        return unit.Skill_Unit_List()[Skill(n)];
    }

    public static void Release(CUnit unit) => unit.m_BehaviorTreeReady = false;

    public static BehaviorTreeType RunningTree(CUnit unit) =>
        (BehaviorTreeType)Array.FindIndex(unit.ArrayBehaviorTree, tree => tree is { IsOn: true });

    /// <summary>Places a unit, facing along z, and runs a step so that the grid knows its position.</summary>
    public CRecordingUnit Place(CRecordingUnit unit, float x, float z)
    {
        PlaceUnit(unit, x, z);
        Battle.Steps(1);
        return unit;
    }

    /// <summary>Runs the battle and returns the times, in seconds, at which the unit lost health.</summary>
    public List<float> DamageTimes(CUnit unit, float seconds)
    {
        List<float> times = [];
        for (var step = 1; step <= Time.StepsFor(seconds); step++)
        {
            var before = unit.GetAttributeManager().GetCurHp();
            Battle.Steps(1);
            if (unit.GetAttributeManager().GetCurHp() < before)
                times.Add(step * Time.FixedStep);
        }
        return times;
    }

    public void Dispose() => Battle.Dispose();

    private static void PlaceUnit(CUnit unit, float x, float z) =>
        (unit.Owner.Position, unit.Owner.Rotation) = (new Vector3(x, unit.Position.Y, z), Quaternion.Identity);

    private CRecordingUnit[] PlaceOutside(Camp camp, float x)
    {
        CRecordingUnit[] units = [.. Battle.Soldiers(camp).Cast<CRecordingUnit>().OrderBy(unit => unit.GetAttributeManager().GetLeader())];
        foreach (var (i, unit) in units.Index())
        {
            (unit.m_BehaviorTreeReady, unit.CurTargetUnit) = (true, null);
            unit.CloseMoveMent();
            PlaceUnit(unit, x, 2f * i + 10f);
        }
        return units;
    }
}
