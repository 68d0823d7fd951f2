/*
 * Plays the city's challenges through the real screens, from the home screen to the result, and
 * checks rewards, stages and the health that carries over. A test goes through Enter, March, Skip
 * and ReturnToChallenge in that order, because each of them touches a control that the step before
 * has brought up. StartAgainAt restarts the program in between, so that what is asserted
 * afterwards can't come from memory of the earlier run. Changes to the fight itself are passed to
 * Skip as a callback, which runs once the battle has begun.
 */
using Engine;
using GameHost;
using Xunit;

/// <summary>The city's four challenges, started by touches and skipped to their end.</summary>
public sealed class ChallengeTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    /// <summary>
    /// Looked up in the scene on each use, so that no test keeps a director or a fight from before
    /// a restart or a new battle.
    /// </summary>
    private static BattleManager Director => SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;

    private static BattlefieldLogic Fight => Director.GetBattlefieldLodgic();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Arena_pays_once_per_rival_and_rejects_invalid_signatures()
    {
        Enter("arena");
        March();
        Assert.Equal(Health(CampIds.Self, kind: 101), Health(CampIds.Enemy, kind: 101));
        // Wraps Server.Request to reverse the fourth value of the first request 192, which spoils
        // its signature. The same assignment puts the old function back, so the next victory is
        // sent unchanged. Lua evaluates the right-hand sides first, which makes this order
        // harmless.
        game.Run("""
            local ask = Server.Request
            function Server.Request(id, answered, ...)
              local values = { ... }
              if id == 192 then values[4], Server.Request = values[4]:reverse(), ask end
              ask(id, answered, unpack(values))
            end
            """);
        Assert.Equal("Victory!", Skip());
        game.Await(() => Shown("Result/note") == "The server has not accepted this victory.");
        ReturnToChallenge();
        // A refused victory must neither pay nor advance the bout.
        AssertStands("Bout 1", coins: 0);

        March();
        Assert.Equal("Victory!", Skip());
        ReturnToChallenge();
        StartAgainAt("arena");
        AssertStands("Bout 2", PayOf("arena"));
    }

    [Fact]
    public void Tower_keeps_survivors_of_both_sides_until_the_army_leaves()
    {
        Enter("tower");
        March();
        var unhurt = Health(CampIds.Self);
        // Troop 101 is killed on purpose, so the next floor has both a missing troop and survivors
        // to compare.
        Assert.Equal("Victory!", Skip(then: () => Troops(CampIds.Self).Single(troop => troop.Cid == 101).SetDead()));
        // Read from the report while the result is still shown, since the next March replaces the
        // battle.
        var own = Survivors(CampIds.Self);
        ReturnToChallenge();

        StartAgainAt("tower");
        AssertStands("Floor 2", PayOf("tower"));
        March();
        Assert.Equal(own, Health(CampIds.Self));
        Assert.DoesNotContain(Troops(CampIds.Self), troop => troop.Cid == 101);
        var fresh = Health(CampIds.Enemy);
        // The enemy must lose at least one soldier before the own army falls. Otherwise his health
        // on the next attempt would look the same whether or not his losses were kept.
        Assert.Equal("Defeat", Skip(then: () =>
        {
            game.StepUntil(() => Health(CampIds.Enemy).Length < fresh.Length);
            Troops(CampIds.Self).ForEach(troop => troop.SetDead());
        }));
        var enemy = Survivors(CampIds.Enemy);
        ReturnToChallenge();
        TestPlayerInput.Touch("Challenge/march");
        Assert.StartsWith("All of your line-up have fallen", Shown("Notice"));

        // The server has to grant the new corps before it can be placed, so the placing happens in
        // the answer and the next line waits for it.
        game.Run("Server.Request(109, function() Player.SetCorpsAt(1, Player.Corps(302)) end, 'baseId', 302)");
        game.Await(() => game.Evaluate("Player.CorpsAt(1) ~= nil") is true);
        March();
        // Place 1 holds the newcomer, and Single shows that the fallen corps are left out although
        // they are still in the line-up.
        Assert.Equal(302, Troops(CampIds.Self).Single().Cid);
        Assert.Equal(enemy, Health(CampIds.Enemy));
        TestPlayerInput.Press(Key.Escape);

        TestPlayerInput.Touch("Challenge/leave");
        TestPlayerInput.Touch("LeaveTower/leave");
        game.Await(() => Shown("Challenge/stage") == "Floor 1");
        // Takes the recruit out again, so that the army equals the one measured in unhurt.
        game.Run("Player.SetCorpsAt(1, nil)");
        March();
        Assert.Equal(unhurt, Health(CampIds.Self));
        Assert.Equal("Victory!", Skip());
        game.Await(() => Shown("Result/note") == "");
        Assert.False(TestPlayerInput.Find("Result/reward")!.Visible); // a floor pays only once
        ReturnToChallenge();
        // Floor 1 was won twice but paid once, and recruiting corps 302 was paid from the same
        // coins.
        AssertStands("Floor 2", PayOf("tower") - ServerTables.Rule("corps/recruit"));
    }

    [Fact]
    public void Fused_companions_carry_their_health_to_the_next_tower_floor()
    {
        game.Run("Player.SetCorpsAt(2, nil); Player.SetCorpsAt(3, nil)");
        game.Run("""
            Server.Request(109, function()
              for place = 1, 12 do Player.SetCorpsAt(place, place == 2 and Player.Corps(108) or nil) end
            end, 'baseId', 108)
            """);
        // Waits for all effects of the answer: corps 108 is owned and stands at place 2, and place
        // 1 has been emptied.
        game.Await(() => game.Evaluate("Player.Corps(108) ~= nil and Player.CorpsAt(2) ~= nil and Player.CorpsAt(1) == nil") is true);
        Enter("tower");
        March();
        Assert.Equal("Victory!", Skip(then: () =>
        {
            var brothers = Troops(CampIds.Self).Single().UnitsMap.Values;
            // The one soldier with a positive m_summon is the fused companion, who isn't active
            // until later in the battle.
            var companion = brothers.Single(soldier => soldier.m_summon > 0);
            Troops(CampIds.Enemy).ForEach(troop => troop.UnitsMap.Values.ToList().ForEach(soldier => soldier.m_blind = true));
            game.StepUntil(() => companion.Activate(), seconds: 60);
            // 1003 can't be divided by 5. Five equal whole shares of 200 would add up to 1000, so
            // a lost remainder shows in the sum below.
            companion.CurHp = 1003;
            // Ends the battle at once, before the companion's health can change again.
            Troops(CampIds.Enemy).ForEach(troop => troop.SetDead());
        }));
        game.Await(() => TestPlayerInput.Find("Result/own/corps/0/lost") is not null);
        Assert.Equal("0 / 5", Shown("Result/own/corps/0/lost"));
        ReturnToChallenge();

        March();
        var awake = Troops(CampIds.Self).Single().UnitsMap.Values
            .Where(soldier => soldier.Activate()).Select(soldier => soldier.CurHp).ToList();
        Assert.Equal((5, 1003), (awake.Count, awake.Sum()));
    }

    [Fact]
    public void Tower_floors_can_be_won_by_special_rules()
    {
        (int Floor, Func<CTroop, bool> Falls)[] floors =
            [(2, troop => troop.Relief == CampIds.Enemy), (3, _ => false), (5, troop => troop.Camp == CampIds.Self)];
        // Each floor has its own way to win while enemies are alive: on floor 2 the enemy's relief
        // troops fall, on floor 3 nobody is killed by the test, and on floor 5 the own troops
        // fall.
        foreach (var (floor, falls) in floors)
        {
            game.Load($"Challenges.Module('tower').Battle {{ stage = {floor} }}");
            // Lets waiting relief corps join as soon as they are announced, since these battles
            // are loaded without the usual screens.
            game.Run("GameHost.LuaHelper.GetBattleReliefTroopsManager():SetAddTroopsCallback(function() "
                + "GameHost.LuaHelper.GetBattleReliefTroopsManager():AddCorpsByAwaitList() end)");
            // Keeps the enemies present at the start alive, so that the victory can't come from
            // wiping them out.
            game.Soldiers(Camp.Enemy).ForEach(soldier => soldier.m_AttributeManager.SetInvincible(true));
            game.Fight().StepUntil(() =>
            {
                // Repeated on every check because relief troops arrive during the fight. IsAllDie
                // keeps troops that have already fallen from being killed again.
                Director.TroopObjDic.Values.Where(troop => falls(troop) && !troop.IsAllDie).ToList().ForEach(troop => troop.SetDead());
                return Fight.IsOverFight;
            });
            Assert.True(Fight.FightResult == CampIds.Self && Health(CampIds.Enemy).Length > 0, $"Floor {floor}");
            game.Leave();
        }
    }

    [Fact]
    public void Warlord_damage_persists_between_battles()
    {
        Enter("boss");
        March();
        // An army that falls at once never reaches the warlord, which gives a note of its own.
        Assert.Equal("Defeat", Skip(then: () => Troops(CampIds.Self).ForEach(troop => troop.SetDead())));
        Assert.StartsWith("Nobody got past the doorkeepers", Shown("Result/note"));
        ReturnToChallenge();
        March();
        Assert.Equal("Well struck!", Skip());
        // The warlord is a troop of one soldier, so the first entry of the list holds all of his
        // remaining health.
        var left = Fight.m_BattlefieldReports.GetStatisticalCasualties(CampIds.Enemy)!.Single(troop => troop._cid == 251).soldierList![0];
        Assert.InRange(left._ratio, 0.01f, 0.99f);
        Assert.False(TestPlayerInput.Find("Result/again")!.Visible);
        ReturnToChallenge();

        StartAgainAt("boss");
        Assert.Equal(left._curHp, ((UiProgressBar)TestPlayerInput.Find("Challenge/health")!).Value);
        March();
        Assert.Equal("Victory!", Skip(then: () =>
        {
            // The warlord isn't there from the start, so the callback waits for his troop. His
            // health is compared before waiting for the fight to go on, and then cut to 1 so that
            // he falls quickly.
            game.Await(() => Troops(CampIds.Enemy).Exists(troop => troop.Cid == 251));
            Assert.Equal([left._curHp], Health(CampIds.Enemy, kind: 251));
            game.Await(() => Fight.IsFighting);
            Troops(CampIds.Enemy).Single(troop => troop.Cid == 251).UnitsMap.Values.Single().m_AttributeManager.SetCurHp(1);
        }));
        game.Await(() => TestPlayerInput.CanTouch("Result/home") && TestPlayerInput.Find("Result/enemy/corps/0") is not null);
        var lord = ((UiList)TestPlayerInput.Find("Result/enemy/corps")!).Children.OfType<UiComponent>()
            .Single(row => row.Text == "Old Ironscale");
        Assert.Equal("1 / 1", lord.Child("lost")!.Text);
        ReturnToChallenge();
        AssertStands("Warlord 2", PayOf("boss"));
    }

    [Fact]
    public void Gate_falls_without_defenders_and_holds_until_the_beacons_are_lit()
    {
        Enter("defence");
        March();
        Assert.Equal("Defeat", Skip(then: () =>
        {
            Troops(CampIds.Self).ForEach(troop => troop.SetDead());
            // Costs the enemy exactly one soldier, which must appear as "1 / 12" in the result
            // while the other rows stay at 0.
            Troops(CampIds.Enemy)[0].UnitsMap.Values.First().CurHp = 0;
        }));
        Assert.True(Fight.m_BuildingManager!.BuildingIsAllDead(CampIds.Self));
        game.Await(() => TestPlayerInput.Find("Result/enemy/corps/0/lost") is not null);
        var rows = ((UiList)TestPlayerInput.Find("Result/enemy/corps")!).Children.OfType<UiComponent>();
        // The rows are sorted as text, so "0 / 16" comes before "0 / 4".
        Assert.Equal(["0 / 16", "0 / 4", "0 / 48", "1 / 12"], rows.Select(row => row.Child("lost")!.Text).Order());
        TestPlayerInput.Touch("Result/again");
        // This time the defenders are left alone and hold out, which ends with the enemy's
        // buildings dead instead of the own ones.
        Assert.Equal("Victory!", Skip());
        Assert.True(Fight.m_BuildingManager!.BuildingIsAllDead(CampIds.Enemy));
        ReturnToChallenge();
        StartAgainAt("defence");
        AssertStands("Raid 2", PayOf("gate"));
    }

    /// <summary>
    /// Null when no such control exists, so a comparison with a text simply fails and can be
    /// repeated by Await.
    /// </summary>
    private static string? Shown(string path) => TestPlayerInput.Find(path)?.Text;

    /// <summary>
    /// Returns a new list, so callers can kill troops or let the battle run without enumerating the
    /// director's dictionary meanwhile.
    /// </summary>
    private static List<CTroop> Troops(int camp) => [.. Director.TroopObjDic.Values.Where(troop => troop.Camp == camp)];

    /// <summary>The health of each living soldier in ascending order, without relief troops.</summary>
    private static int[] Health(int camp, int kind = 0) =>
    [
        .. Troops(camp).Where(troop => !troop.SupportTroop && (kind == 0 || troop.Cid == kind))
            .SelectMany(troop => troop.UnitsMap.Values).Select(soldier => soldier.CurHp).Where(hp => hp > 0).Order(),
    ];

    /// <summary>The same, from the battle report.</summary>
    private static int[] Survivors(int camp) =>
    [
        .. Fight.m_BattlefieldReports.GetStatisticalCasualties(camp)!
            .SelectMany(troop => troop.soldierList ?? []).Select(soldier => soldier._curHp).Where(hp => hp > 0).Order(),
    ];

    private void Enter(string building)
    {
        TestPlayerInput.Touch($"Home/{building}");
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));
    }

    private void StartAgainAt(string building)
    {
        // Both the screens and the battle are gone after this, so the challenge has to be entered
        // again from the home screen.
        game.RestartProgram();
        Enter(building);
    }

    private void March()
    {
        TestPlayerInput.Touch("Challenge/march");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
    }

    /// <summary>Skips the battle from its deployment to its end, and returns the title of the result screen.</summary>
    private string? Skip(Action? then = null)
    {
        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/skip");
        // Runs after skipping has been switched on but before the end is awaited, so the callback
        // may step the battle itself.
        then?.Invoke();
        // A battle can consist of several waves, and fighting stops between them. Each pass waits
        // for the current wave to end, and then for either the next wave or the result screen.
        while (TestPlayerInput.Find("Result") is null)
        {
            game.StepUntil(() => !Fight.IsFighting);
            game.Await(() => Fight.IsFighting || TestPlayerInput.Find("Result") is not null);
        }
        return Shown("Result/verdict");
    }

    /// <summary>Returns to the challenge's screen, and waits until the server has processed all earlier requests.</summary>
    private void ReturnToChallenge()
    {
        TestPlayerInput.Touch("Result/home");
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));
        // The flag is a Lua global that stays true after an earlier call, so it is reset before
        // the request is sent.
        game.Run("IsAnswered = false; Server.Request(850, function() IsAnswered = true end)");
        game.Await(() => game.Evaluate("IsAnswered") is true);
    }

    /// <summary>The reward for the first stage.</summary>
    private static int PayOf(string challenge) => ServerTables.Rule($"challenges/{challenge}/coin");

    /// <param name="coins">Coins earned since the start of the test.</param>
    private static void AssertStands(string stage, int coins) =>
        Assert.Equal((stage, $"{20_000 + coins:N0}"), (Shown("Challenge/stage"), Shown("Challenge/header/coin")));
}
