/*
 * Times how long CorpsDataManager takes to fill 1,000 UnitInfo values from a player's roster. A
 * script function with simple attributes is defined first, then the manager is added, and then the
 * roster is sent as a network event, so all of this stays outside the timed part. The timed loop
 * goes through the twelve corps in turn.
 */
using Engine;
using GameHost;

namespace Bench;

/// <summary>Cost of converting the player's corps into soldiers of a battle.</summary>
internal static class DataSuite
{
    private const int Corps = 12;
    private const int Soldiers = 1000;

    public static void Run()
    {
        using var game = new Game();
        _ = new SceneObject("GameManager");
        // Keeps the script's share small: only hp and atk are computed, so that star 3 gives atk
        // 90.
        InstanceManager.Lua.DoString("""
            CorpsDataMgr = { GetSoldierData = function(corps, soldier, star, camp)
              return { hp = 500 + soldier, atk = 30 * star, def = 12, mDef = 8, crit = 0.1, defCrit = 0.05, hit = 0.9, dodge = 0.1,
                critRatio = 0, defCritRatio = 0, hitRatio = 0, dodgeRatio = 0, recoveryRate = 1, sDamageReduce = 0, pDamageReduce = 0,
                pPenetrability = 0, critDamage = 1.5, critDamageExt = 0, tenacity = 0, tenacityBite = 0,
                blockReduceValue = 0, blockReducePercent = 0 }
            end }
            """);
        var manager = Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        EventManager.Instance.Send(102, new NetMessageEvent { m_Id = 102, m_Retcode = 1, m_Obj = JsonText.Parse(Roster()) });
        Measure.Milliseconds("bridge_ms", () =>
        {
            for (var i = 0; i < Soldiers; i++)
            {
                // Unit and corps must match the roster: i = 13 gives mode 1 and corps 2, whose
                // soldier 2 has baseId 1. Building the dictionary counts towards the time.
                var unit = new UnitInfo { _modeid = i % Corps, _skillTreeDic = Enumerable.Range(0, 12).ToDictionary(p => p, p => p + 100) };
                manager.UpdateUnitInfo(ref unit, (int)Camp.Self, 1 + i % Corps, battleType: 1);
            }
        });
    }

    private static string Roster()
    {
        var soldiers = Enumerable.Range(0, Corps)
            .Select(i => $$"""{"id":{{i + 1}},"baseId":{{i}},"skill1Lv":3,"skill2Lv":2,"skill3Lv":1}""");
        var corps = Enumerable.Range(1, Corps).Select(i => $$"""{"id":{{i}},"star":3,"soldier1Id":{{i}}}""");
        return $$"""{"soldiers":[{{string.Join(',', soldiers)}}],"corps":[{{string.Join(',', corps)}}],"equips":[],"soulHearts":[]}""";
    }
}
