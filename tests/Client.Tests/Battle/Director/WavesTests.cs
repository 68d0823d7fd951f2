/*
 * Plays battles past their first wave and checks what carries over, what is replaced and what is
 * cleaned up. AnswerTransitions registers a script callback that confirms each transition at once,
 * FightToEnd ends a wave, AwaitWave waits until the next one is loaded, and nextFightStart lets it
 * begin. For restarts and repeated battles, FirstSeconds condenses the first ten seconds into
 * text, so that two runs can be compared line by line. WhatRemains and CountObjects measure what
 * is left over after a battle.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using GameHost;
using Xunit;

/// <summary>Battles with several waves, restarted battles, and several battles in a row.</summary>
public sealed class WavesTests
{
    /// <summary>
    /// Tolerance for the number of pooled effect objects, which depends on how many were in use. A leaked soldier has more.
    /// </summary>
    private const int SpareEffects = 20;

    /// <summary>
    /// Maximum memory that most battles may add, in bytes. A pool or cache that grows adds up to 70 KB, but only after some battles.
    /// </summary>
    private const long MaxGrowth = 40_000;

    /// <summary>Contains some of everything that a battle could leave behind.</summary>
    private const string Rich = """
        { field = "ruins", seconds = 0,
          own = { 101, 201, 301, [6] = 401, [7] = 501, weapons = { 1, 2 }, hero = 2 },
          waves = { { [2] = 102, [3] = 302, [6] = 402, strength = 0.5, weapons = { 3 } }, { [2] = 202, [3] = 403, strength = 0.4 } },
          relief = { { camp = 1, [4] = 101 }, { camp = 2, time = 3, [1] = 101, strength = 0.3 } },
          buildings = { { at = { 45, 20 }, modelpath = "Map/battlefield/building/lair", buildingType = 1, buildingCamp = 2, buildingHp = 1,
                          sends = { { { 302, delay = 1, strength = 0.2 } } } } },
          traps = { Traps.Powder(1, 3, 0), Traps.Spikes(2, -5, 4) } }
        """;

    /// <summary>
    /// Kills the player's third troop in the first wave. It must be missing from the field
    /// afterwards but still be listed among the player's corps.
    /// </summary>
    [Fact]
    public void Survivors_continue_into_the_next_wave()
    {
        using var battle = new TestBattle("""
            { own = { 101, 101, 101 }, waves = { { [2] = 101, strength = 0.5 }, { 101, [4] = 101 }, { 101 } },
              victory = { own = { { Battle.Goal.BeatTroops } }, troops = 1 } }
            """);
        var start = battle.Soldiers(Camp.Self).Select(soldier => soldier.Position).ToList();
        AnswerTransitions(battle);
        battle.Fight().Troops(Camp.Self)[2].SetDead();

        // The default value means that neither side has won yet, because more waves follow.
        Assert.Equal(default, battle.FightToEnd());
        AwaitWave(battle);

        // The callback has seen stage 1 and then stage 0, both for camp 2, whose army is replaced.
        // The wave index counts from 1, so 2 of 3 is now loaded.
        Assert.Equal("1:2 0:2 ", battle.Evaluate("reported"));
        Assert.Equal((2, 3), (battle.Director.GetCurBattleIndex(), battle.Director.GetMaxBattleCount()));
        // The new enemies continue the numbering after 200000 from the first wave.
        Assert.Equal([100000u, 100100u, 200100u, 200200u], battle.Director.TroopObjDic.Keys.Order());
        Assert.Equal([100000u, 100100u, 100200u], battle.Director.GetCorpsOwerDataList().Select(corps => corps.Tid));
        Assert.Equal(battle.Soldiers(Camp.Enemy).Sum(soldier => soldier.MaxHp), battle.Director.TroopOpTotalHp);
        // Living soldiers must be back within 0.1 of a starting position; the fallen are left out.
        Assert.All(battle.Soldiers(Camp.Self).Where(soldier => soldier.CurHp > 0),
            soldier => Assert.Contains(start, slot => Vector3.Distance(slot, soldier.Position) < 0.1f));

        // Beating one troop wins a wave here. Once 200100 has been hurt the fight is really under
        // way, and it must not be over yet, as it would be if the beaten troop 200000 still
        // counted.
        battle.Director.nextFightStart();
        battle.StepUntil(() => battle.Logic.m_BattlefieldReports.GetDefansValue_Troop(200100) < 0);
        Assert.False(battle.Logic.IsOverFight, "the troop of the first wave was counted as beaten twice");
    }

    /// <summary>
    /// The second wave must keep crit 30, critDefense 20, hit 40 and dodge 60 from the first
    /// description, although its own lists none of them, and take 7 and 8 from its own intelligence
    /// and knowledge.
    /// </summary>
    [Fact]
    public void Combat_ratings_of_the_first_wave_apply_to_all_waves_but_magic_ratings_per_wave()
    {
        using var battle = new TestBattle("""
            { own = { 101 }, waves = {
                { 101, crit = 30, critDefense = 20, doge = 60, hit = 40 }, { 101, intelligence = 7, knowledge = 8 } } }
            """);
        AnswerTransitions(battle);
        battle.Fight().Troops(Camp.Enemy)[0].SetDead();
        battle.FightToEnd();
        AwaitWave(battle);

        Assert.All(battle.Soldiers(Camp.Enemy).Where(soldier => soldier.CurHp > 0), soldier =>
        {
            var attributes = soldier.Attributes;
            Assert.Equal((30f, 20f, 40f), (attributes.GetCritValue(), attributes.GetAntiriotValue(), attributes.GetHitRate()));
            Assert.Equal(60f, (float)soldier.m_dodge_With_Near_Distance_Warrion);
            Assert.Equal((7f, 8f), (soldier.m_LordStruct_Info.m_Intelligence, soldier.m_LordStruct_Info.m_mdef));
        });
    }

    [Fact]
    public void Reserves_replace_defeated_armies_until_none_are_left()
    {
        // The first reserve has no corps and is passed over. The second gives corps 401 on slot 2,
        // since its first entry is 0.
        using var battle = new TestBattle(
            "{ enemy = { [2] = 101, strength = 9 }, reserves = { { 0, 0 }, { 0, Player.Corps(401).CorpsId } } }");
        AnswerTransitions(battle);
        battle.Fight().Troops(Camp.Self).ForEach(troop => troop.SetDead());

        battle.FightToEnd();
        AwaitWave(battle);

        // Camp 1 is replaced this time, and the wave index stays at 1 because the enemy remains
        // the same.
        Assert.Equal(("1:1 0:1 ", 1), (battle.Evaluate("reported"), battle.Director.GetCurBattleIndex()));
        var reserve = Assert.Single(battle.Troops(Camp.Self));
        // The line-up of four took 100000 to 100300, so the reserve becomes 100400.
        Assert.Equal((401, 100400u, 2), (reserve.Cid, reserve.Tid, battle.Director.GetEmbattlePlaceID(100400)));
        battle.Director.nextFightStart();
        Assert.Equal(Camp.Enemy, battle.FightToEnd());
    }

    [Fact]
    public void Bonuses_of_a_side_apply_in_all_waves()
    {
        using var battle = new TestBattle("""
            { own = { 101 }, waves = { { 101 }, { 101, [2] = 103, boss = 2 } },
              passives = { ArmySkills.Drill }, armySkills = { enemy = { ArmySkills.OpeningVolley } } }
            """);
        // This callback only records the stage and does not confirm it, so the transition stays
        // open until SetTraUIShowFinish is called below.
        battle.Run("Battle.Director():SetBattleTransitionEvent(function(stage) reported = stage end)");
        battle.Fight().Logic.SetSkip(true);
        battle.Troops(Camp.Enemy).Single().SetDead();
        battle.FightToEnd();
        battle.StepUntil(() => battle.Evaluate("reported == 1") is true);

        // Even a minute without an answer must not break the transition or start the next wave
        // early.
        battle.Seconds(60);
        battle.Director.SetTraUIShowFinish(true);
        AwaitWave(battle);

        var drill = Convert.ToInt32(battle.Evaluate("ArmySkills.Drill.psid"));
        // The passive skill, the army skill, the skip setting from the first wave and the boss
        // music must all be in effect in the second wave.
        Assert.All(battle.Soldiers(Camp.Enemy), soldier => Assert.True(soldier.GetPassivenessManager().IsPassivityContainsKey(drill)));
        Assert.True(battle.Logic.CommonSkillsLogic.God_Punishing_Hands_iExist());
        Assert.All(battle.Troops(Camp.Enemy), troop => Assert.True(troop.GetSkip()));
        Assert.Equal("battleBossBgm", SoundController.Instance!.mBGMResource!.Name);
    }

    [Fact]
    public void Reserves_without_usable_corps_are_ignored()
    {
        // No corps 777777 exists, so this reserve must not delay the defeat or the result screen.
        using var battle = new TestBattle("{ enemy = { [2] = 101 }, reserves = { { 777777 } } }");
        battle.Fight().Troops(Camp.Self).ForEach(troop => troop.SetDead());
        Assert.Equal(Camp.Enemy, battle.FightToEnd());
        battle.StepUntil(() => TestPlayerInput.Find("Result") is not null, seconds: 5f);
    }

    /// <summary>
    /// Records an undisturbed start, brings the battle to the given point, restarts it and expects
    /// the same first seconds again. changingCamp is what the script function GetReLoadChangeCamp
    /// returns.
    /// </summary>
    [Theory]
    [InlineData("in the fight", 0)]
    [InlineData("in the transition", 1)]
    [InlineData("in the second wave", 2)]
    [InlineData("after the end", 0)]
    public void Restarted_battles_start_from_a_clean_state(string when, int changingCamp)
    {
        using var battle = new TestBattle(Rich);
        battle.Run($"GlobalFunc.GetReLoadChangeCamp = function() return {changingCamp} end");
        var fresh = FirstSeconds(battle);
        if (when != "in the fight")
            battle.FightToEnd();
        if (when is "in the second wave" or "after the end")
        {
            AwaitWave(battle);
            battle.Director.nextFightStart();
        }
        if (when == "after the end")
            battle.FightToEnd();
        // Half a second after the end of the first wave is still within the transition, because
        // the next wave is awaited for at least 1 s elsewhere.
        battle.Seconds(when == "in the transition" ? 0.5f : 4f);
        // Only the case in the middle of the fight restarts from a paused battle.
        battle.Director.SetPause(when == "in the fight");

        battle.Restart();

        Assert.NotNull(TestPlayerInput.Find("Deployment"));
        Assert.Equal(fresh, FirstSeconds(battle));
    }

    [Fact]
    public void Ten_battles_in_a_row_behave_alike_and_leak_nothing()
    {
        // Nothing is drawn: the glyph atlas, which has its own limit, grows by pages of 4 MB.
        using var battle = new TestBattle(null, show: _ => { });
        battle.Run($"again = {Rich}");
        string[]? course = null;
        var (directors, remains) = (new List<WeakReference>(), new List<(int Objects, int LuaReferences, long Bytes)>());
        for (var round = 1; round <= 10; round++)
        {
            battle.Load("again");
            // The second round also restarts in mid-fight, and the third is left without being
            // finished. Neither may change the course of later rounds.
            if (round == 2)
            {
                battle.Fight().Seconds(8);
                battle.Restart();
            }
            var firstSeconds = FirstSeconds(battle);
            // The first round sets the course that all later rounds must repeat.
            Assert.Equal(course ??= firstSeconds, firstSeconds);
            if (round != 3)
                FightOn(battle);
            directors.Add(Leave(battle));
            remains.Add(WhatRemains(battle));
        }

        // Managers refer to the last battle until the next one starts.
        Assert.DoesNotContain(directors.SkipLast(1), director => director.IsAlive);
        // The first battles fill the caches, and leaving the third in the middle of the fight keeps its sounds until the end of the next.
        var settled = remains[3..];
        // Rounds 4 to 10 are compared. The last may exceed the fourth by the spare effects, but
        // may not hold a single Lua reference more.
        Assert.InRange(settled[^1].Objects, 0, settled[0].Objects + SpareEffects);
        Assert.InRange(settled[^1].LuaReferences, 0, settled[0].LuaReferences);
        // Seven measurements give six differences. In sorted order, growth[6 / 2 - 1] is the third
        // smallest, so three battles may add more when a pool or cache grows, but a leak in every
        // battle is noticed.
        var growth = settled.Zip(settled.Skip(1), (before, after) => after.Bytes - before.Bytes).Order().ToArray();
        Assert.True(growth[growth.Length / 2 - 1] < MaxGrowth, $"Battles leave memory behind, in bytes: {string.Join(", ", growth)}");
    }

    [Fact]
    public void Restarting_with_casualties_neither_loses_nor_leaks_units()
    {
        using var battle = new TestBattle(own: [101, 101, 401, 501], enemy: [101, 101, 302, 402]);
        var objects = new List<int>();
        for (var round = 0; round < 8; round++)
        {
            // Starts a deployment effect in each round; none of them may be left in the scene at
            // the end.
            battle.Director.SetEmbattleTableEffect("embattleFrame_02");
            battle.Fight().FightToEnd();
            battle.Restart();
            battle.Steps(10);
            objects.Add(CountObjects());
        }

        // Compares with the second round and not the first, so that the pools filled at the
        // beginning do not count as a leak.
        Assert.InRange(objects[^1], 0, objects[1] + SpareEffects);
        Assert.DoesNotContain(AllObjects(), one => one.Name.StartsWith("FX_embattle"));
    }

    [Fact]
    public void Only_enemy_troops_stay_on_the_field_after_the_end()
    {
        using var battle = new TestBattle(
            "{ own = { [10] = 101 }, enemy = { [10] = 101 }, seconds = 2, relief = { { camp = 2, time = 1, 101 } } }");

        // The player's army has not won when the 2 s are over, so the enemy wins.
        Assert.Equal(Camp.Enemy, battle.Fight().FightToEnd());
        battle.Seconds(3.1f);

        // The player's troop is gone, the enemy's keeps its 25 soldiers, and the relief that came
        // at 1 s is still listed but has no soldiers left.
        Assert.Equal([(200000u, 25), (500000u, 0)], battle.Director.TroopObjDic.Values.Select(troop => (troop.Tid, troop.UnitsMap.Count)));
    }

    private static void AnswerTransitions(TestBattle battle) => battle.Run("""
        reported = ""
        Battle.Director():SetBattleTransitionEvent(function(stage, camp)
          reported = reported .. stage .. ":" .. camp .. " "
          Battle.Director():SetTraUIShowFinish(true)
        end)
        """);

    private static void AwaitWave(TestBattle battle)
    {
        // Lets the transition get under way first; right after the end IsLoaded could still be
        // true for the wave just fought.
        battle.Seconds(1);
        battle.Await(() => battle.Director.IsLoaded);
    }

    /// <summary>
    /// Fights for 10 s and returns the wave, health, harm and fingerprint as text. Transitions are
    /// answered from here on, and the record of them starts empty again.
    /// </summary>
    private static string[] FirstSeconds(TestBattle battle)
    {
        AnswerTransitions(battle);
        battle.Fight().Seconds(10);
        var (director, report) = (battle.Director, battle.Logic.m_BattlefieldReports);
        return
        [
            $"wave {director.GetCurBattleIndex()} of {director.GetMaxBattleCount()}",
            $"health {director.TroopTotalHp} {director.TroopOpTotalHp}",
            $"{report.GetTotalTime()} s, harm {report.GetHarmValue(1)} {report.GetHarmValue(2)}, troops {report.GetTroop_Num(2)}",
            .. battle.Fingerprint(),
        ];
    }

    /// <summary>
    /// Finishes both waves of Rich from wherever the first one stands; the player must win.
    /// </summary>
    private static void FightOn(TestBattle battle)
    {
        battle.FightToEnd();
        AwaitWave(battle);
        battle.Director.nextFightStart();
        Assert.Equal(Camp.Self, battle.FightToEnd());
        battle.Seconds(4);
    }

    /// <summary>Leaves the battle. Returns a reference that does not keep it in memory.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference Leave(TestBattle battle)
    {
        // The strong reference exists only in this method's frame. If the method were inlined, a
        // leftover in the caller's frame could keep the director alive and make the leak check
        // fail.
        var director = new WeakReference(battle.Director);
        battle.Leave();
        return director;
    }

    private static (int Objects, int LuaReferences, long Bytes) WhatRemains(TestBattle battle)
    {
        battle.Seconds(3);
        // Managed objects can hold Lua values and the other way round, so one collection may only
        // release what the next can free. Repeating both clears such chains.
        for (var pass = 0; pass < 3; pass++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            InstanceManager.Lua.collect();
            InstanceManager.Lua.LuaGC();
        }
        // Counts the registry entries that are not numbers, because Lua keeps numbers in the slots
        // of released references.
        battle.Run("references = 0 for _, held in pairs(debug.getregistry()) do references = references + (tonumber(held) and 0 or 1) end");
        // Lua reports its memory in kilobytes, so it is converted to bytes before it is added to
        // the managed heap.
        var bytes = GC.GetTotalMemory(true) + Convert.ToInt64(battle.Evaluate("collectgarbage 'count'")) * 1024;
        return (CountObjects(), Convert.ToInt32(battle.Evaluate("references")), bytes);
    }

    private static int CountObjects() => AllObjects().Count();

    /// <summary>
    /// Walks every root with everything below it, so pooled objects in the scene are counted as
    /// well.
    /// </summary>
    private static IEnumerable<SceneObject> AllObjects() => Game.Current.Objects.Roots.SelectMany(root => root.Subtree());
}
