/*
 * Plays whole battles through TestBattle and checks what the player sees and hears around them:
 * effects, leaders' speech, the cut scene after a boss falls, and the grey field after a defeat.
 * Most tests set up armies in a Lua table, start the fight, force an outcome by killing troops or
 * soldiers, and step the game until a state or screen appears. A Time.Scale of 0 is the sign that
 * a boss's cut scene is running, and FellBoss steps up to that moment. Battles are disposed at the
 * end of each test because the game, its time scale and its input are reached through static
 * members.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The presentation of whole battles.</summary>
public sealed class BattlePresentationTests
{
    private const string BossFight = "{ own = { 101, 103 }, enemy = { 101, [2] = 103, boss = 1 } }";

    [Fact]
    public void Presentation_does_not_change_the_battle_outcome()
    {
        // The same armies and seed are fought three times: shown normally, skipped, and with
        // neither sound effects nor pools for the visual effects. Equal fingerprints show that the
        // presentation does not feed back into the logic.
        var (shown, seen) = Fight(_ => { });
        // The first argument is the expected subset. Without these effects in the first run, the
        // comparison would prove little.
        Assert.Superset(new HashSet<string> { "SteelHit", "FireBurst", "Burning", "Stunned" }, seen);
        Assert.Equal(shown, Fight(battle => battle.Logic.SetSkip(true)).Outcome);

        var (bare, none) = Fight(_ =>
        {
            SoundController.Instance!.EffectIsOpen = false;
            // Only the pools of effects seen in the first run are destroyed, which must leave none
            // to be shown.
            Array.ForEach([.. seen], name => BattlePrefabManager.Instance.DestroyBattleObjectToPool(name));
        });
        Assert.Empty(none);
        Assert.Equal(shown, bare);

        static (string[] Outcome, HashSet<string> Effects) Fight(Action<TestBattle> prepare)
        {
            using var battle = new TestBattle(own: [101, 304, 401, 501, 502, 404], enemy: [102, 202, 302, 403, 503]).Fight(seed: 7);
            var effects = new HashSet<string>();
            prepare(battle);
            // Set after prepare, so that each run passes the loop below at the same speed,
            // whatever prepare has changed.
            Time.Scale = 1f;
            // The battle runs for 1000 steps and is sampled after every tenth, so an effect that
            // starts and ends between two samples is not recorded.
            for (var i = 0; i < 100; i++)
            {
                battle.Steps(10);
                effects.UnionWith(All<PooledVisualEffect>().Where(e => e.PlayCount > 0 && e.IsRunning).Select(e => e.nameStr));
            }
            return (battle.Fingerprint(), effects);
        }
    }

    [Fact]
    public void Leaders_speak_each_line_when_triggered()
    {
        using var battle = new TestBattle("""
            { own = { [9] = 201 }, enemy = { [9] = 201 }, talk = {
              { by = 201, at = 0.1, text = { en = "first" } },
              { by = 201, at = 0.1, camp = 1, text = { en = "second" } },
              { by = 201, health = 50, text = { en = "ouch" } },
              { by = 201, troopsBeaten = 2, text = { en = "third troop" } },
              { by = 201, troopsLeft = 2, camp = 1, text = { en = "two left" } },
              { by = 201, skill = 77, text = { en = "take that" } },
            } }
            """).Fight();
        // The leader of the enemy army, recognised by a positive m_leader, is the one whose health
        // and kills are changed below.
        var (events, foe) = (BattleEventsLister.Instance, battle.Soldiers(Camp.Enemy).First(unit => unit.m_leader > 0));
        battle.StepUntil(() => Said() != "");
        Assert.Equal("first", Said());
        battle.Steps(1);
        Assert.Equal("first|second", Said());

        // The pause lets the earlier lines disappear, so that the next check sees only the new
        // one.
        battle.Seconds(2f);
        foe.m_AttributeManager.SetCurHp(foe.MaxHp / 2);
        battle.Seconds(1f);
        Assert.Equal("ouch", Said());
        battle.Seconds(2f);
        // The health falls further below 50 percent, but the line for it has been spoken and must
        // not return.
        foe.m_AttributeManager.SetCurHp(foe.MaxHp / 3);
        // Three troops left are too many for troopsLeft = 2, and two kills are too few for
        // troopsBeaten = 2. The third kill and the event with 2 troops left then trigger one line
        // each.
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 3f);
        events.NotifyEventsCallback(BattleEventsEnum.EKillTroop, foe);
        events.NotifyEventsCallback(BattleEventsEnum.EKillTroop, foe);
        Assert.Equal("", Said());
        events.NotifyEventsCallback(BattleEventsEnum.EKillTroop, foe);
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 2f);
        Assert.Equal("third troop|two left", Said());
        // The new line replaces "third troop", which the same leader was saying, while the other
        // leader's "two left" stays.
        events.NotifyEventsCallback(BattleEventsEnum.EUnitUseSkill, foe, 77);
        battle.Steps(2);
        Assert.Equal("take that|two left", Said());

        // Joins the texts of all active bubbles in sorted order, so the result does not depend on
        // the order of scene objects. It is empty when nobody speaks.
        static string Said() =>
            string.Join('|', All<UITalkController>().Select(b => b.Owner.Get<WorldUiPanel>()!.Content!.Child("Talk_Text")!.Text).Order());
    }

    [Fact]
    public void Game_time_stops_during_the_cut_scene_of_a_boss_so_the_winners_stay_for_the_result()
    {
        using var battle = new TestBattle(BossFight);
        // Both are looked up before the fight, so the end of the test can check that the same
        // camera is back and the ground is in its place.
        var (eye, ground) = (Camera.Main!, battle.Director.Owner.Child("battlefield/terrain/terrain01")!);
        battle.Fight();
        FellBoss(battle);
        Game.Current.Frame(0.1);
        var stageCamera = Assert.Single(Game.Current.Rendering.Cameras);
        // The winners stay in the scene but lie beyond the far plane of the cut scene's camera, so
        // they cannot appear in its image. The ground must be near enough to be drawn.
        Assert.All(battle.Soldiers(Camp.Self), soldier =>
            Assert.True(Vector3.Distance(soldier.Position, stageCamera.Owner.Position) > stageCamera.Far, "A soldier is in view."));
        Assert.True(Vector3.Distance(ground.Position, stageCamera.Owner.Position) < stageCamera.Far, "There is no ground.");
        // A second cut scene must not start while one is running, nor after it has ended, as
        // checked again below.
        Assert.False(battle.Director.PlayCG());

        battle.Await(() => TestPlayerInput.Find("Result") is not null);
        Assert.Equal(1f, Time.Scale);
        Assert.NotEmpty(battle.Soldiers(Camp.Self));
        Assert.Equal(Vector3.Zero, ground.Position);
        Assert.Equal([eye], Game.Current.Rendering.Cameras);
        Assert.False(battle.Director.PlayCG());
    }

    [Fact]
    public void A_drag_during_a_cut_scene_does_not_move_the_view_of_the_battlefield()
    {
        using var battle = new TestBattle(BossFight);
        var view = Camera.Main!.Owner.Get<FieldCamera>()!;
        battle.Fight();
        FellBoss(battle);
        TestPlayerInput.Drag(new Vector2(900f, 200f), new Vector2(500f, 500f));
        Assert.False(view.IsMovedByPlayer);
    }

    [Fact]
    public void A_click_or_Escape_ends_the_cut_scene_of_a_boss_only_if_it_is_not_left_over_from_the_fight()
    {
        using var battle = new TestBattle(BossFight);
        foreach (var skip in (Action[])[() => TestPlayerInput.TouchAt(Vector2.One), () => TestPlayerInput.Press(Key.Escape)])
        {
            battle.Fight();
            // The key and the finger go down before the cut scene and are released during it.
            // Neither release may end it, nor may the turn of the wheel.
            Input.Press(Key.Escape);
            Input.Touch(2, Vector2.One, TouchPhase.Began);
            FellBoss(battle);
            Game.Current.Frame(0.5); // The player sees a long frame as a single image, so it hardly counts.
            Frames(14);
            // By now 14 short frames of 0.08 s have passed, 1.12 s in all, and a click is still
            // ignored. After 8 more, at 1.76 s, skipping must work.
            TestPlayerInput.TouchAt(Vector2.One);
            Frames(5);
            Input.Release(Key.Escape);
            Input.Touch(2, Vector2.One, TouchPhase.Ended);
            Input.TurnWheel(1f);
            Frames(3);
            Assert.Equal((0f, true), (Time.Scale, IsRoaring()));

            skip();
            // Skipping takes effect at once: game time runs again and the roar falls silent. The
            // result follows within 30 frames, or 2.4 s.
            Assert.Equal((1f, false), (Time.Scale, IsRoaring()));
            Frames(30);
            Assert.NotNull(TestPlayerInput.Find("Result"));
            battle.Restart();
        }

        static bool IsRoaring() => SoundController.Instance!.mUIVoiceDic["Audio/BattleAudio/Common/roar"].IsPlaying;

        static void Frames(int count)
        {
            for (var i = 0; i < count; i++)
                Game.Current.Frame(0.08);
        }
    }

    [Theory]
    [InlineData("Battle.Leave()", "Home")]
    [InlineData("Battle.Restart()", "Deployment")]
    [InlineData("Zaro.ZaroClient.app:OnDisconnected 'test'", "Result")]
    public void Game_time_resumes_however_the_cut_scene_of_a_boss_ends(string end, string arrival)
    {
        using var battle = new TestBattle(BossFight);
        battle.Fight();
        FellBoss(battle);
        // The cut scene is interrupted by leaving, by restarting or by a lost connection. If its
        // cleanup depended on playing to the end, time would stay frozen and a second camera would
        // be left.
        battle.Run(end);
        battle.Await(() => TestPlayerInput.Find(arrival) is not null);
        Assert.Equal(1f, Time.Scale);
        Assert.Single(Game.Current.Rendering.Cameras);
    }

    [Fact]
    public void A_failing_cut_scene_leads_to_the_result()
    {
        using var battle = new TestBattle(BossFight) { ExpectsErrors = true };
        // The replaced function fails only when the cut scene calls it; other callers still reach
        // the original.
        battle.Fight().Run("""
            local find = BaseSoldierDataMgr.FunGetById
            function BaseSoldierDataMgr.FunGetById(id)
              if Caller():find "CutScene" then error "no such soldier" end
              return find(id)
            end
            """);
        // FellBoss is not used here, because it waits for a time scale of 0, which a failing cut
        // scene need not reach.
        battle.Troops(Camp.Enemy).ForEach(troop => troop.SetDead());
        battle.StepUntil(() => TestPlayerInput.Find("Result") is not null, seconds: 3f);
        Assert.Contains("no such soldier", Assert.Single(battle.TakeErrors()));
        Assert.Single(Game.Current.Rendering.Cameras);
    }

    [Fact]
    public void A_boss_who_dies_long_before_his_army_has_a_message_and_then_a_cut_scene()
    {
        using var battle = new TestBattle(BossFight);
        battle.Fight().Run("Screens.Show 'Fight'");
        battle.Troops(Camp.Enemy).Single(troop => troop.BossTroop).SetDead();
        battle.Seconds(1f);
        // The other enemy troop still stands, so the fight goes on and the news is fully visible.
        // The cut scene comes only when the rest has fallen too.
        Assert.Equal(("You have brought down Border Militia! Now beat the rest!", 1f),
            (TestPlayerInput.Find("Fight/bossNews")!.Text, TestPlayerInput.Find("Fight/bossNews")!.Alpha));
        battle.Seconds(2f);
        FellBoss(battle);
    }

    [Fact]
    public void A_boss_who_survives_the_victory_has_no_cut_scene()
    {
        using var battle = new TestBattle("""
            {
              own = { 101 }, enemy = { 101, [2] = 103, boss = 1 },
              victory = { own = { { Battle.Goal.BeatTroops } }, troops = 1 },
            }
            """);
        battle.Fight().Troops(Camp.Enemy).Single(troop => !troop.BossTroop).SetDead();
        // Stepping stops at whichever comes first, a cut scene or the result. A time scale of 1
        // then shows that it was the result.
        battle.StepUntil(() => Time.Scale == 0f || TestPlayerInput.Find("Result") is not null, seconds: 5f);
        Assert.Equal(1f, Time.Scale);
    }

    /// <param name="seesFall">While a fight is skipped, the screen is updated too rarely to see every boss fall.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_boss_whose_last_follower_outlives_him_has_a_cut_scene_and_no_message(bool seesFall)
    {
        using var battle = new TestBattle(BossFight);
        battle.Fight().Run("Screens.Show 'Fight'");
        if (!seesFall)
            battle.Run("require('Battle.Bosses').Update = function() end");
        battle.Logic.HeroBehaviorMgr.DisableAllBehaviorTree();
        // With the behaviour trees off, the deaths below alone decide the fight. All enemies but
        // one follower die together, and a single survivor is too few for the message.
        var soldiers = battle.Soldiers(Camp.Enemy);
        var last = soldiers.First(soldier => !soldier.m_Troop!.BossTroop);
        foreach (var fallen in soldiers.Where(soldier => soldier != last))
            fallen.Attributes.SetHp(0, fallen.MaxHp);
        battle.Seconds(3f);
        Assert.Equal("", TestPlayerInput.Find("Fight/bossNews")!.Text);
        last.Attributes.SetHp(0, last.MaxHp);
        battle.StepUntil(() => Time.Scale == 0f, seconds: 3f);
    }

    [Theory]
    [InlineData("'boss.gain'", 0f)]
    [InlineData("nil", 1f)]
    public void The_field_turns_grey_once_at_a_defeat_without_any_gain(string gain, float grey)
    {
        using var battle = new TestBattle($"{{ own = {{ 101 }}, enemy = {{ 101 }}, gain = function() return {gain} end }}");
        battle.Fight().Run("Screens.Show 'Fight'");
        battle.Troops(Camp.Self).ForEach(troop => troop.SetDead());
        var shown = new List<float>();
        // The blend is recorded at each step until the result appears; a camera without the effect
        // counts as 0.
        battle.StepUntil(() =>
        {
            shown.Add(Camera.Main!.Owner.Get<ColorLookupEffect>()?.Blend ?? 0f);
            return TestPlayerInput.Find("Result") is not null;
        }, seconds: 5f);
        // The recorded values equal their sorted copy, so the grey never fades back and cannot
        // start a second time.
        Assert.Equal(shown.Order(), shown);
        Assert.Equal(grey, shown[^1]);
    }

    [Fact]
    public void A_cut_scene_can_replace_the_ambient_light_until_it_ends()
    {
        using var game = new Game();
        var (environment, original) = (game.Rendering.Environment, game.Rendering.Environment.Ambient);
        var scene = new CGAnimatonController { mNeedChangeAmbientColor = true };
        new SceneObject("Scene").Add(scene);
        game.Frame(0.1);
        // One frame is enough for the controller to set the light to white. Ending the scene must
        // restore the colour read before it was added.
        Assert.Equal(Color.White, environment.Ambient);
        scene.OnCGAnimationEndDestorySelf();
        Assert.Equal(original, environment.Ambient);
    }

    /// <summary>Ends the battle and steps to the start of the cut-scene.</summary>
    private static void FellBoss(TestBattle battle)
    {
        battle.Troops(Camp.Enemy).ForEach(troop => troop.SetDead());
        battle.StepUntil(() => Time.Scale == 0f, seconds: 3f);
    }

    /// <summary>
    /// Searches from the scene's roots, so it also finds objects that are not attached to a
    /// soldier, but it leaves out inactive ones.
    /// </summary>
    private static IEnumerable<T> All<T>() where T : Component =>
        Game.Current.Objects.Roots.SelectMany(root => root.GetInSubtree<T>(onlyActive: true));
}
