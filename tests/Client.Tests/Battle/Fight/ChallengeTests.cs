using Engine;
using GameHost;
using Xunit;

/// <summary>The city's four challenges, entered by touches and skipped to their end.</summary>
public sealed class ChallengeTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    private static BattleManager Director => SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;

    private static BattlefieldLogic Fight => Director.GetBattlefieldLodgic();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_arena_pays_for_a_rival_once_and_not_for_a_wrong_check()
    {
        Enter("arena");
        March();
        Assert.Equal(Health(Camps.Self, kind: 101), Health(Camps.Enemy, kind: 101));
        game.Run("""
            local ask = Server.Ask
            function Server.Ask(id, answered, ...)
              local values = { ... }
              if id == 192 then values[4], Server.Ask = values[4]:reverse(), ask end
              ask(id, answered, unpack(values))
            end
            """);
        Assert.Equal("Victory!", Skip());
        game.Await(() => Shown("Result/note") == "The server has not accepted this victory.");
        GoOn();
        AssertStands("Bout 1", coins: 0);

        March();
        Assert.Equal("Victory!", Skip());
        GoOn();
        StartAgainAt("arena");
        AssertStands("Bout 2", PayOf("arena"));
    }

    [Fact]
    public void The_tower_carries_the_survivors_of_both_sides_until_the_army_leaves_it()
    {
        Enter("tower");
        March();
        var unhurt = Health(Camps.Self);
        Assert.Equal("Victory!", Skip(then: () => Troops(Camps.Self).Single(troop => troop.Cid == 101).SetDead()));
        var own = Survivors(Camps.Self);
        GoOn();

        StartAgainAt("tower");
        AssertStands("Floor 2", PayOf("tower"));
        March();
        Assert.Equal(own, Health(Camps.Self));
        Assert.DoesNotContain(Troops(Camps.Self), troop => troop.Cid == 101);
        var fresh = Health(Camps.Enemy);
        Assert.Equal("Defeat", Skip(then: () =>
        {
            game.StepUntil(() => Health(Camps.Enemy).Length < fresh.Length);
            Troops(Camps.Self).ForEach(troop => troop.SetDead());
        }));
        var enemy = Survivors(Camps.Enemy);
        GoOn();
        Finger.Touch("Challenge/march");
        Assert.StartsWith("All of your line-up have fallen", Shown("Notice"));

        game.Run("Server.Ask(109, function() Player.SetCorpsAt(1, Player.Corps(302)) end, 'baseId', 302)");
        game.Await(() => game.Ask("Player.CorpsAt(1) ~= nil") is true);
        March();
        Assert.Equal(302, Troops(Camps.Self).Single().Cid);
        Assert.Equal(enemy, Health(Camps.Enemy));
        Finger.Press(Key.Escape);

        Finger.Touch("Challenge/leave");
        Finger.Touch("LeaveTower/leave");
        game.Await(() => Shown("Challenge/stage") == "Floor 1");
        game.Run("Player.SetCorpsAt(1, nil)");
        March();
        Assert.Equal(unhurt, Health(Camps.Self));
        Assert.Equal("Victory!", Skip());
        game.Await(() => Shown("Result/note") == "");
        Assert.False(Finger.Find("Result/reward")!.Visible); // the floor has paid already
        GoOn();
        AssertStands("Floor 2", PayOf("tower") - ServerTables.Rule("corps/recruit"));
    }

    [Fact]
    public void Who_has_become_a_companion_goes_on_to_the_next_floor_with_the_health_that_he_has_left()
    {
        game.Run("Player.SetCorpsAt(2, nil); Player.SetCorpsAt(3, nil)");
        game.Run("Server.Ask(109, function() for place = 1, 12 do Player.SetCorpsAt(place, place == 2 and Player.Corps(108) or nil) end end, 'baseId', 108)");
        game.Await(() => game.Ask("Player.Corps(108) ~= nil and Player.CorpsAt(2) ~= nil and Player.CorpsAt(1) == nil") is true);
        Enter("tower");
        March();
        Assert.Equal("Victory!", Skip(then: () =>
        {
            var brothers = Troops(Camps.Self).Single().UnitsMap.Values;
            var companion = brothers.Single(soldier => soldier.m_summon > 0);
            Troops(Camps.Enemy).ForEach(troop => troop.UnitsMap.Values.ToList().ForEach(soldier => soldier.m_blind = true));
            game.StepUntil(() => companion.Activate(), seconds: 60);
            companion.CurHp = 1003;
            Troops(Camps.Enemy).ForEach(troop => troop.SetDead());
        }));
        game.Await(() => Finger.Find("Result/own/corps/0/lost") is not null);
        Assert.Equal("0 / 5", Shown("Result/own/corps/0/lost"));
        GoOn();

        March();
        var awake = Troops(Camps.Self).Single().UnitsMap.Values.Where(soldier => soldier.Activate()).Select(soldier => soldier.CurHp).ToList();
        Assert.Equal((5, 1003), (awake.Count, awake.Sum()));
    }

    [Fact]
    public void Floors_of_the_tower_are_won_by_their_own_rules_while_the_enemy_still_stands()
    {
        (int Floor, Func<CTroop, bool> Falls)[] floors =
            [(2, troop => troop.Relief == Camps.Enemy), (3, _ => false), (5, troop => troop.Camp == Camps.Self)];
        foreach (var (floor, falls) in floors)
        {
            game.Load($"Challenges.Module('tower').Battle {{ stage = {floor} }}");
            game.Run("GameHost.LuaHelper.GetBattleReliefTroopsManager():SetAddTroopsCallback(function() "
                + "GameHost.LuaHelper.GetBattleReliefTroopsManager():AddCorpsByAwaitList() end)");
            game.Soldiers(Camp.Enemy).ForEach(soldier => soldier.m_AttributeManager.SetInvincible(true));
            game.Fight().StepUntil(() =>
            {
                Director.TroopObjDic.Values.Where(troop => falls(troop) && !troop.IsAllDie).ToList().ForEach(troop => troop.SetDead());
                return Fight.IsOverFight;
            });
            Assert.True(Fight.FightResult == Camps.Self && Health(Camps.Enemy).Length > 0, $"Floor {floor}");
            game.Leave();
        }
    }

    [Fact]
    public void The_warlord_keeps_his_wounds_until_he_falls()
    {
        Enter("boss");
        March();
        Assert.Equal("Defeat", Skip(then: () => Troops(Camps.Self).ForEach(troop => troop.SetDead())));
        Assert.StartsWith("Nobody got past the doorkeepers", Shown("Result/note"));
        GoOn();
        March();
        Assert.Equal("Well struck!", Skip());
        var left = Fight.m_BattlefieldReports.GetStatisticalCasualties(Camps.Enemy)!.Single(troop => troop._cid == 251).soldierList![0];
        Assert.InRange(left._ratio, 0.01f, 0.99f);
        Assert.False(Finger.Find("Result/again")!.Visible);
        GoOn();

        StartAgainAt("boss");
        Assert.Equal(left._curHp, ((UiProgressBar)Finger.Find("Challenge/health")!).Value);
        March();
        Assert.Equal("Victory!", Skip(then: () =>
        {
            game.Await(() => Troops(Camps.Enemy).Exists(troop => troop.Cid == 251));
            Assert.Equal([left._curHp], Health(Camps.Enemy, kind: 251));
            game.Await(() => Fight.IsFighting);
            Troops(Camps.Enemy).Single(troop => troop.Cid == 251).UnitsMap.Values.Single().m_AttributeManager.SetCurHp(1);
        }));
        game.Await(() => Finger.CanTouch("Result/home") && Finger.Find("Result/enemy/corps/0") is not null);
        var lord = ((UiList)Finger.Find("Result/enemy/corps")!).Children.OfType<UiComponent>().Single(row => row.Text == "Old Ironscale");
        Assert.Equal("1 / 1", lord.Child("lost")!.Text);
        GoOn();
        AssertStands("Warlord 2", PayOf("boss"));
    }

    [Fact]
    public void The_gate_falls_without_defenders_and_is_held_until_the_beacons_are_lit()
    {
        Enter("defence");
        March();
        Assert.Equal("Defeat", Skip(then: () => Troops(Camps.Self).ForEach(troop => troop.SetDead())));
        Assert.True(Fight.m_BuildingManager!.BuildingIsAllDead(Camps.Self));
        Finger.Touch("Result/again");
        Assert.Equal("Victory!", Skip());
        Assert.True(Fight.m_BuildingManager!.BuildingIsAllDead(Camps.Enemy));
        GoOn();
        StartAgainAt("defence");
        AssertStands("Raid 2", PayOf("gate"));
    }

    private static string? Shown(string path) => Finger.Find(path)?.Text;

    private static List<CTroop> Troops(int camp) => [.. Director.TroopObjDic.Values.Where(troop => troop.Camp == camp)];

    /// <summary>Of each living soldier, rising; the enemy's relief is left out.</summary>
    private static int[] Health(int camp, int kind = 0) =>
    [
        .. Troops(camp).Where(troop => !troop.SupportTroop && (kind == 0 || troop.Cid == kind))
            .SelectMany(troop => troop.UnitsMap.Values).Select(soldier => soldier.CurHp).Where(hp => hp > 0).Order(),
    ];

    /// <summary>The same from the report.</summary>
    private static int[] Survivors(int camp) =>
    [
        .. Fight.m_BattlefieldReports.GetStatisticalCasualties(camp)!
            .SelectMany(troop => troop.soldierList ?? []).Select(soldier => soldier._curHp).Where(hp => hp > 0).Order(),
    ];

    private void Enter(string building)
    {
        Finger.Touch($"Home/{building}");
        game.Await(() => Finger.CanTouch("Challenge/march"));
    }

    private void StartAgainAt(string building)
    {
        game.StartAgain();
        Enter(building);
    }

    private void March()
    {
        Finger.Touch("Challenge/march");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
    }

    /// <summary>From the deployment to the verdict.</summary>
    private string? Skip(Action? then = null)
    {
        Finger.Touch("Deployment/fight");
        Finger.Touch("Fight/skip");
        then?.Invoke();
        while (Finger.Find("Result") is null)
        {
            game.StepUntil(() => !Fight.IsFighting);
            game.Await(() => Fight.IsFighting || Finger.Find("Result") is not null);
        }
        return Shown("Result/verdict");
    }

    /// <summary>Back to the challenge's screen, when the server has answered all that was asked before.</summary>
    private void GoOn()
    {
        Finger.Touch("Result/home");
        game.Await(() => Finger.CanTouch("Challenge/march"));
        game.Run("IsAnswered = false; Server.Ask(850, function() IsAnswered = true end)");
        game.Await(() => game.Ask("IsAnswered") is true);
    }

    /// <summary>For the first stage</summary>
    private static int PayOf(string challenge) => ServerTables.Rule($"challenges/{challenge}/coin");

    /// <param name="coins">Beside those that he had at first</param>
    private static void AssertStands(string stage, int coins) =>
        Assert.Equal((stage, $"{20_000 + coins:N0}"), (Shown("Challenge/stage"), Shown("Challenge/header/coin")));
}
