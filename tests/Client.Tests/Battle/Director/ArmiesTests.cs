/*
 * Loads battles from Lua descriptions and checks which troops stand where, under which ids and
 * with which weapons, wounds and bonuses. Most tests build a TestBattle, which loads the
 * description, and then read the director, the battle logic and the shared BattleResourcesManager.
 * Others replace script functions before loading, move troops during deployment, or let the fight
 * run until relief arrives. In the expected ids, the player's line-up counts up from 100000 and
 * the enemy's from 200000 in steps of 100, while timed relief counts up from 500000 in steps of
 * 50.
 */
using System.Numerics;
using GameHost;
using Xunit;

/// <summary>The troops on the field when a battle has loaded, and those that arrive later.</summary>
public sealed class ArmiesTests
{
    private static BattleResourcesManager Input => BattleResourcesManager.Instance;

    /// <summary>
    /// The enemy's ids follow the order of the troops and not their slots: slots 3 and 7 give
    /// 200000 and 200100. Of the two relief entries only the first, for slot 12, is on the field
    /// after loading, and its troop has Relief 1 where the line-up has 0.
    /// </summary>
    [Fact]
    public void Line_up_and_relief_troops_take_their_slots_against_an_armed_enemy()
    {
        using var battle = new TestBattle("""
            { enemy = { [3] = 101, [7] = 101, weapons = { 1, 2 }, weaponLevel = 2003005 },
              relief = { { camp = 1, [12] = 101 }, { camp = 1, [11] = 101 } },
              benefits = { [512] = -3, [502] = 4, [501] = -2 } }
            """);

        Assert.Equal([(200000u, 3), (200100u, 7)], battle.Troops(Camp.Enemy).Select(PlaceOf));
        Assert.Equal([(100000u, 2), (100100u, 3), (100200u, 7), (100300u, 10), (100400u, 12)], battle.Troops(Camp.Self).Select(PlaceOf));
        Assert.Equal([0, 0, 0, 0, 1], battle.Troops(Camp.Self).Select(troop => troop.Relief));
        Assert.Equal(7, battle.Director.GetEmbattlePlaceID(100200));
        Assert.Equal("embattleFrame_01", battle.Director.GetEmptyEmbattleTableString());
        Assert.Equal(battle.Soldiers(Camp.Self).Sum(soldier => soldier.MaxHp), battle.Director.TroopTotalHp);
        // The armies face each other along the x axis: the player looks towards positive x and the
        // enemy towards negative x.
        Assert.All(battle.Soldiers(Camp.Self), soldier => Assert.True(soldier.Owner.Forward.X > 0.99f));
        Assert.All(battle.Soldiers(Camp.Enemy), soldier => Assert.True(soldier.Owner.Forward.X < -0.99f));

        // The single weaponLevel 2003005 must reach both enemy weapons as level 5, advLv 3 and two
        // stars.
        Assert.Equal([(5, 3, 2), (5, 3, 2)], Input.GetListWeaponData(2)!.Select(weapon => (weapon.Lv, weapon.advLv, weapon.Star)));
        Assert.Equal([90001000, 90002000, 80001000], Input.m_EnemyUseWeaponID);
        // The sign depends on the type: -3 for 512 is read as 3 and 4 for 502 as -4, while -2 for
        // 501 keeps its sign.
        Assert.Equal([3f, -4f, -2f], new[] { 512, 502, 501 }.Select(Benefit));

        static float Benefit(int type) => BattlePrivilegeBuffManager.Instance.GetPrivailegeBuffValue((BattlePrivilegeBuffType)type, 1);

        (uint, int) PlaceOf(CTroop troop) => (
            troop.Tid,
            Enumerable.Range(1, 12).Single(at => battle.Director.GetEmbattlePosition(troop.Camp, at) == troop.FormationPostion));
    }

    /// <summary>
    /// Benefit 521 replaces the 20 for type 4 against type 1 with 50. The reverse table keeps its
    /// 20 for the same pair, so the two tables must not be derived from each other after the
    /// override.
    /// </summary>
    [Fact]
    public void Army_types_counter_each_other_unless_the_battle_overrides_it()
    {
        using var battle = new TestBattle("{ own = { 101 }, enemy = { 101 }, benefits = { [521] = 50 } }");

        Assert.Equal(["1 2 20", "2 3 20", "3 4 20", "4 1 50"], Rows(battle.Logic.ProfessionalRestraintDic));
        Assert.Equal(["1 4 20", "2 1 20", "3 2 20", "4 3 20"], Rows(battle.Logic.ProfessionalBeRestraintDic));

        static IEnumerable<string> Rows(Dictionary<int, Dictionary<int, float>> table) =>
            table.SelectMany(row => row.Value.Select(other => $"{row.Key} {other.Key} {other.Value}")).Order();
    }

    [Fact]
    public void Weapons_of_a_predefined_army_are_not_added_to_the_player()
    {
        // Weapons 3 and 6 appear as 90003000 and 90006000, followed by hero 2 as 80002000. The
        // player's own weapon list must stay empty, because these weapons belong to the battle
        // only.
        using var battle = new TestBattle("{ own = { [2] = 101, weapons = { 3, 6 }, hero = 2 }, enemy = { [2] = 101 } }");

        Assert.Equal([90003000, 90006000, 80002000], Input.m_SelfUseWeaponID);
        Assert.Equal(2, Input.m_CurGodId);
        Assert.Empty(((WeaponDataManager)LuaHelper.GetWeaponDataManager()!).getListWeaponData());

        // Preparing the next wave without a restart must keep the weapons: SetOneSkillStatus
        // returns true only if the hero script still accepts 90003000.
        battle.Logic.NextBattleReady(CampIds.Self, isRestart: false);
        Assert.True(battle.Logic.GetHeroScript(CampIds.Self)!.SetOneSkillStatus(90003000, true, false), "the next wave is unarmed");
    }

    /// <summary>
    /// Takes a troop off the field, puts it back on slot 4 and lets it fight. The two cases differ
    /// in whether ReSetForcesPosition runs before the troop is moved.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Redeployed_troops_take_part_in_the_fight(bool isDragged)
    {
        using var battle = new TestBattle(own: [101, 101], enemy: [101]);
        var director = battle.Director;
        var spot = director.GetEmbattlePosition(1, 4);
        battle.Steps(10);
        // While troop 100000 is on the field, asking for it again must give null; the same call
        // succeeds once the troop has been removed.
        Assert.Null(director.WereInFormations(101, 100000, 0f, 0f, 0f, 1, true));

        Assert.True(director.SetForcesPosition(director.FindTroop(100000), false));
        Assert.Single(battle.Troops(Camp.Self));
        var troop = director.WereInFormations(101, 100000, 0f, 0f, 0f, 1, true)!;
        if (isDragged)
            director.ReSetForcesPosition(troop);
        director.UpdateForcesPosition(troop, spot.X, spot.Y, spot.Z);
        // Frame 02 is emptied with id 0 before frame 04 receives the troop, so that the table does
        // not list the troop twice.
        director.SetEmbattleTable("embattleFrame_02", 0);
        director.SetEmbattleTable("embattleFrame_04", troop.Tid);
        Assert.True(director.SetForcesPosition(troop, true));
        // A second attempt to place the same troop must be refused.
        if (!isDragged)
            Assert.False(director.SetForcesPosition(troop, true));

        Assert.All(troop.UnitsMap.Values, soldier => Assert.True(soldier.m_placeID == 4 && Vector3.Distance(soldier.Position, spot) < 5f));
        Assert.Equal(Camp.Self, battle.Fight().FightToEnd());
        // Harm is counted in negative numbers, so a value below zero proves that the redeployed
        // troop has hurt someone.
        Assert.True(battle.Logic.m_BattlefieldReports.GetHarmValue_Troop(troop.Tid) < 0);
    }

    /// <summary>
    /// Each digit stands for one frame. With slot 3 selected, "321343333333" has 1 for that slot, 2
    /// for the occupied slot 2, 4 for the highlighted frame 05 and 3 for the others. Removing the
    /// highlight turns only the 4 back into 3, and ending the selection leaves 3 everywhere.
    /// </summary>
    [Fact]
    public void Selecting_a_slot_marks_the_others_as_free_or_occupied()
    {
        using var battle = new TestBattle(own: [101, 101], enemy: [101]);
        var frames = Engine.SceneObject.Find("embattle")!.Children;
        Assert.Equal("000000000000", Looks());
        battle.Director.SetEmbattleTableStatus(3, true);
        battle.Director.SetEmbattleTableStatus_Upate("embattleFrame_05", false, true);
        Assert.Equal("321343333333", Looks());
        battle.Director.SetEmbattleTableStatus_Upate("embattleFrame_05", false, false);
        Assert.Equal("321333333333", Looks());
        battle.Director.SetEmbattleTableStatus(3, false);
        Assert.Equal("333333333333", Looks());

        // Reads the last character of each frame's material name, in the order of the children, so
        // the position in the text is the slot.
        string Looks() => string.Concat(frames.Select(frame => frame.Get<Engine.Renderer>()!.SharedMaterial!.Name[^1]));
    }

    [Fact]
    public void Corps_listed_twice_are_deployed_once()
    {
        using var battle = new TestBattle(null);
        // Lua counts from 1, so the 0 leaves slot 1 empty and the corps is listed for slots 2 and
        // 3. The first mention wins, hence PlaceID 2. The function is replaced before Load, since
        // loading calls it.
        battle.Run("""
            function GlobalFunc.GetEmbattleData()
              local corps = Player.Corps(401).CorpsId
              return { embattlelimitData = { 0, corps, corps } }
            end
            """);
        battle.Load("{ enemy = { 101 } }");
        Assert.Equal((401, 2), (Assert.Single(battle.Troops(Camp.Self)).Cid, battle.Director.GetCorpsOwerDataList().Single().PlaceID));
    }

    [Fact]
    public void Relief_arrives_once_on_time_and_after_its_speech()
    {
        // The enemy's relief is due at 2 s and arrives by itself. The player's is due at 1 s but
        // has a speech, so it waits until AddCorpsByAwaitList is called.
        using var battle = new TestBattle("""
            { own = { [10] = 101 }, enemy = { [10] = 101 },
              relief = { { camp = 2, time = 2, [9] = 101, [12] = 101 }, { camp = 1, time = 1, talk = 7, [9] = 101 } } }
            """);
        // Each speech is appended, so a repeated one would give "77" instead of "7".
        battle.Run("""
            talks = ""
            GameHost.LuaHelper.GetBattleReliefTroopsManager():SetAddTroopsCallback(function(talk) talks = talks .. talk end)
            """);

        battle.Run("Battle.Director():GetBattlefieldLodgic():GetHeroScript(1):SetUseGodSkillCallback(function() reported = true end)");
        battle.Restart(); // must not remove the callback
        battle.Logic.GetHeroScript(CampIds.Self)!.DetachCallback()!.Notify();
        Assert.Equal(true, battle.Evaluate("reported"));

        battle.Fight().StepUntil(() => battle.Troops(Camp.Enemy).Count > 1);
        // The upper bound leaves room for the simulation step in which the time passes 2 s.
        Assert.InRange(battle.Logic.CurBattleTime, 2f, 2.021f);
        battle.Seconds(1);
        Assert.Equal([(200000u, 0, false), (500000u, 2, true), (500050u, 2, true)],
            battle.Troops(Camp.Enemy).Select(troop => (troop.Tid, troop.Relief, troop.SupportTroop)));
        Assert.Equal("7", battle.Evaluate("talks"));
        Assert.Single(battle.Troops(Camp.Self));

        // The second call must find nothing left to add, otherwise another troop would follow
        // 500100. That id continues after the enemy's 500000 and 500050.
        BattleReliefTroopsManager.Instance.AddCorpsByAwaitList();
        BattleReliefTroopsManager.Instance.AddCorpsByAwaitList();
        Assert.Equal([100000u, 500100u], battle.Troops(Camp.Self).Select(troop => troop.Tid));
        battle.StepUntil(() => battle.Logic.m_BattlefieldReports.GetHarmValue_Troop(500100) < 0);
    }

    [Fact]
    public void Tower_battles_keep_casualties_and_wounds()
    {
        // Destroyed corps must stay away: 201 on the player's side and the first of three on the
        // enemy's. The others keep their listed soldiers, with health from _ratio on the player's
        // side and from wounds on the enemy's, where the third army's only soldier has 70.
        using var battle = new TestBattle("""
            { kind = Battle.Kind.Tower, enemy = { 101, 101, 101 },
              wounds = { [3] = { { kind = 1011, id = 1, hp = 70, maxHp = 900 } } },
              survivors = {
                selfDetail = {
                  { _corpsid = Player.Corps(201).CorpsId, _destruction = 1, _destructionStatus = 1 },
                  { _corpsid = Player.Corps(101).CorpsId,
                    soldierList = { { _modeid = 1011, _ratio = 0.5 }, { _modeid = 1011, _ratio = 1 } } },
                },
                targetDetail = {
                  { _cid = 101, _destruction = 1, _destructionStatus = 1 },
                  { _cid = 101, _cidStatus = 1, soldierList = { { _modeid = 1011 }, { _modeid = 1012 } } },
                  { _cid = 101, _cidStatus = 1, soldierList = { { _modeid = 1011 } } },
                },
              } }
            """);

        // The restart sits in the loop's iterator, so the second pass checks that a restarted
        // battle has the same casualties as the first.
        for (var attempt = 0; attempt < 2; attempt++, battle.Restart())
        {
            Assert.Equal([101, 401, 501], battle.Troops(Camp.Self).Select(troop => troop.Cid));
            Assert.Equal([0.5f, 1f], battle.Troops(Camp.Self)[0].UnitsMap.Values.Select(soldier => (float)soldier.CurHp / soldier.MaxHp));
            Assert.Equal([(200100u, 2), (200200u, 1)], battle.Troops(Camp.Enemy).Select(troop => (troop.Tid, troop.UnitsMap.Count)));
            Assert.Equal(70, battle.Soldiers(Camp.Enemy)[^1].CurHp);
            Assert.Equal(101, Input.DespicableId);
        }
    }

    [Fact]
    public void Guild_bosses_keep_damage_from_other_players()
    {
        // The soldier with 0 health is left out, so 24 of the 25 of corps 101 remain, and the last
        // one starts with 70.
        using var battle = new TestBattle("""
            { kind = Battle.Kind.Boss, enemy = { [2] = 101 },
              wounds = { [2] = { { kind = 1011, id = 1, hp = 0, maxHp = 900 }, { kind = 1012, id = 2, hp = 70, maxHp = 900 } } } }
            """);

        Assert.Equal((24, 70), (battle.Soldiers(Camp.Enemy).Count, battle.Soldiers(Camp.Enemy)[^1].CurHp));
    }

    [Fact]
    public void Rival_players_bring_their_corps_weapons_and_hero()
    {
        using var battle = new TestBattle("""
            { kind = Battle.Kind.Arena, rival = { level = 9, strong = 1.5, leadership = 2, intelligence = 3, knowledge = 4 },
              enemy = { [5] = { 101, id = 77, level = 4 }, weapons = { 1, 2, 3, 4, 5 } } }
            """);

        var troop = Assert.Single(battle.Troops(Camp.Enemy));
        // The corps keeps its own id 77 and level 4, but its troop id is 200000 although it stands
        // on slot 5.
        Assert.Equal((200000u, 77, 4), (troop.Tid, troop.CorpsID, troop.TroopLv));
        Assert.Equal(new LordStruct { m_power = 1.5f, m_def = 2f, m_Intelligence = 3f, m_mdef = 4f }, Input.GetLordStruct(2));
        // Five weapons are listed and four arrive.
        Assert.Equal((4, 100, 0), (Input.GetListWeaponData(2)!.Count, Input.DespicableId, Input.m_CurGodId));
    }

    [Fact]
    public void Traps_without_a_template_are_skipped()
    {
        // The second trap names a template that does not exist. It is skipped without using up a
        // number, so the powder trap gets "/1" and not "/2".
        using var battle = new TestBattle(null) { ExpectsErrors = true };
        battle.Load("""
            (function()
              local lost = Traps.Spikes(2, 0, 0)
              lost.modeidPath = "Nowhere"
              return { own = { 101 }, enemy = { 101 }, traps = { Traps.Spikes(2, -6, 4), lost, Traps.Powder(1, 7, -3) } }
            end)()
            """);

        Assert.Equal([("/0", new Vector3(-6f, 0f, 4f)), ("/1", new Vector3(7f, 0f, -3f))],
            Input.AmbushDic.Select(trap => (trap.Key[^2..], trap.Value.Owner.Position)));
    }
}
