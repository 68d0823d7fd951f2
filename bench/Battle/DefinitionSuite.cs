/*
 * Loads twelve made-up skills and their units from script tables into BattleSkillsManager, then
 * times 720 × 12 = 8,640 copies, each of which is also adjusted to its levels. The tables must
 * exist before initConfig and initSequenceSkills run, since these get only the tables' names.
 */
using Engine;
using GameHost;

namespace Bench;

/// <summary>Cost of copying the skill definitions for every soldier of a battle.</summary>
internal static class DefinitionSuite
{
    private const int Soldiers = 720;
    private const int Skills = 12;

    public static void Run()
    {
        using var game = new Game();
        _ = new SceneObject("GameManager");
        // Skill 5 has units 5 and 1 as its sequence, and its levAnalysis names atk and one
        // attribute of unit 5. Unit 1 has no uidExt, since the and/or expression yields nil for
        // it.
        Facade.AddManager<LuaManager>(ManagerName.Lua).DoString($$"""
            SkillMovieDataMgr = { FunGetNameBySkillId = function(id) return { name = "skill" } end }
            Units, Skills = {}, {}
            for id = 1, {{Skills}} do
              Units[id] = { uid = id, atk = 100, scope = 2, uidExt = id > 1 and { { uide = 1 } } or nil,
                toAttributes = { { attributesid = 1, percent = 10 }, { attributesid = 6, percent = 5 } },
                sequelaes = { { sequelaeid = 3, offset = 4 } } }
              Skills[id] = { sid = id, utype = 1, sequence = { { uid = id }, { uid = 1 } },
                levAnalysis = "uid:" .. id .. ":atk:3&uid:" .. id .. ":toAttributes:attributesid:6:percent:0.01" }
            end
            """);
        var catalogue = BattleSkillsManager.Instance;
        catalogue.initConfig("Units");
        catalogue.initSequenceSkills("Skills");
        Measure.Milliseconds("copies_ms", () =>
        {
            for (var i = 0; i < Soldiers * Skills; i++)
            {
                // A new object for each copy keeps the level changes of one out of the next.
                var skill = new BattleSequenceSkillInfo();
                catalogue.GetSequenceSkillInfo(1 + i % Skills, skill);
                catalogue.UpdateSkillInfo(skill, lev: 10, intensifyLev: 2, starLev: 1);
            }
        });
    }
}
