/*
 * Plays battles from the home screen or from a Lua Battle.Start call through touches, wheel and
 * Escape, and checks what the screens show. March leads from home to deployment, where Troop and
 * Tag find a troop and its label to drag. Kill then ends a wave at once, after which the tests run
 * frames until the director and the battlefield logic report the next state. Director and Fight
 * are looked up in the scene on each use. Since Kill itself advances no frame, its effects have to
 * be awaited before they are checked.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>Battles controlled by touches and Escape, as by a player.</summary>
public sealed class BattleScreenTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    private static BattleManager Director => SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;

    private static BattlefieldLogic Fight => Director.GetBattlefieldLodgic();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Player_can_deploy_win_two_waves_and_claim_the_reward()
    {
        March("boss");
        var (militia, archers) = (Troop(101), Troop(401));
        // Both places are noted before the drag, because the drop is expected to swap them.
        var (front, behind) = (militia.FormationPostion, archers.FormationPostion);
        TestPlayerInput.Drag(Tag(militia), TestPlayerInput.MiddleOf(Tag(archers)));
        Assert.Equal((behind, front), (militia.FormationPostion, archers.FormationPostion));
        // Close to the right edge there is no place for a troop, so the militia must return to the
        // one it has just taken.
        TestPlayerInput.Drag(Tag(militia), new Vector2(Screen.Width - 5f, Screen.Height / 2f));
        Assert.Equal(behind, militia.FormationPostion);

        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/speed");
        Assert.Equal(2f, Time.Scale);
        // Escape pauses and resumes in turn. Resuming must bring back the chosen speed of 2, not
        // the normal 1.
        TestPlayerInput.Press(Key.Escape);
        Assert.Equal(0f, Time.Scale);
        TestPlayerInput.Press(Key.Escape);
        Assert.Equal(2f, Time.Scale);
        TestPlayerInput.Touch("Fight/pause");
        TestPlayerInput.Touch("Pause/restart");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        // A restart keeps the player's formation and does not return to the initial one.
        Assert.Equal(behind, Troop(101).FormationPostion);

        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/skip");
        Kill(CampIds.Enemy);
        game.Await(() => Fight.IsFighting && Director.GetCurBattleIndex() == 2);
        Assert.Equal("Wave 2 of 2", TestPlayerInput.Find("Fight/strength/wave")!.Text);
        // Skipping was chosen during the first wave and must still hold in the second.
        Assert.Equal(20f, Time.Scale);
        Kill(CampIds.Enemy);
        string[] lists = ["Result/own/corps/0", "Result/enemy/corps/0"];
        // The reward and the rows of both lists can appear at different times, so all three are
        // awaited before anything is read.
        game.Await(() => TestPlayerInput.Find("Result/reward") is { Visible: true }
            && lists.All(first => TestPlayerInput.Find(first) is not null));
        var coins = ServerTables.Rule("challenges/boss/coin");
        Assert.Equal("Victory!", TestPlayerInput.Find("Result/verdict")!.Text);
        // Awaited instead of asserted at once, so the amount may take some frames to reach its
        // final text.
        game.Await(() => TestPlayerInput.Find("Result/coin")!.Text == $"+{coins:N0}");
        var (own, enemy) = ((UiList)TestPlayerInput.Find("Result/own/corps")!, (UiList)TestPlayerInput.Find("Result/enemy/corps")!);
        Assert.Equal((4, 3), (own.ItemCount, enemy.ItemCount));
        TestPlayerInput.Touch("Result/home");
        TestPlayerInput.Touch("Challenge/header/back");
        RealTime.RunUntil(() => TestPlayerInput.Find("Home/coin")!.Text == $"{20_000 + coins:N0}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Next_wave_appears_behind_a_cover_that_opens_on_both_armies(bool pausesMeanwhile)
    {
        March("boss");
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        // Moves the camera away from its initial view, so that the check of visible soldiers below
        // can't pass merely because nobody touched it.
        TestPlayerInput.Drag(new Vector2(900f, 400f), new Vector2(200f, 400f));
        Kill(CampIds.Enemy);

        var cover = TestPlayerInput.Find("Fight/cover")!;
        game.Await(() => cover.Alpha > 0.5f);
        if (pausesMeanwhile)
            TestPlayerInput.Touch("Fight/pause");
        // Holds the opacity of the cover from the last poll without living enemies. Once the new
        // wave stands there, it no longer changes: had enemies appeared at 0.6, the assertion
        // would fail, and so only a value of 1 lets the test go on. The wait ends as soon as the
        // cover starts to open again.
        var covered = 0f;
        game.Await(() =>
        {
            Assert.True(covered == 1f || Living(CampIds.Enemy).Length == 0);
            covered = Living(CampIds.Enemy).Length == 0 ? cover.Alpha : covered;
            return covered == 1f && cover.Alpha < 1f;
        });
        Assert.All(Living(CampIds.Self).Concat(Living(CampIds.Enemy)), soldier =>
        {
            var pixel = Camera.Main!.ToScreen(soldier.Position)!.Value;
            // Clamping leaves a point unchanged only if it lies on the screen, so this fails for a
            // soldier outside the view.
            Assert.Equal(pixel, Vector2.Clamp(pixel, Vector2.Zero, new Vector2(Screen.Width, Screen.Height)));
        });

        if (pausesMeanwhile)
            TestPlayerInput.Touch("Pause/resume");
        game.Await(() => Fight.IsFighting && cover.Alpha == 0f && Time.Scale > 0f);
    }

    [Fact]
    public void Skipped_fight_changes_waves_without_a_cover()
    {
        March("boss");
        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/skip");
        Kill(CampIds.Enemy);
        // The cover is checked at each poll, since looking at it only after the change of waves
        // would miss a short flash.
        game.Await(() =>
        {
            Assert.Equal(0f, TestPlayerInput.Find("Fight/cover")!.Alpha);
            return Fight.IsFighting && Director.GetCurBattleIndex() == 2;
        });
    }

    [Fact]
    public void Input_between_two_waves_applies_to_the_next()
    {
        const int Thunderstroke = 90_001_000;
        game.Run("""
            Battle.Start {
              own = { [2] = 201, weapons = { 1 } }, waves = { { [2] = 101 }, { [2] = 101 }, { [2] = 101 } }, seconds = 0,
              armySkills = { own = { ArmySkills.DawnPrayer }, enemy = { ArmySkills.OpeningVolley } },
            }
            """);
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        game.Await(() => Shown("own") == "Dawn Prayer!" && Shown("enemy") == "The enemy casts Opening Volley");
        var commander = Fight.GetHeroScript(CampIds.Self)!;
        // Makes the skill ready, so that a later false from IsReady can only come from using it.
        commander.ClearArtifactSkillCD(Thunderstroke);
        Kill(CampIds.Enemy);
        game.Await(() => !Fight.IsFighting);
        var field = new Vector2(Screen.Width / 2f, Screen.Height / 2f);
        // This drag begins and ends between the waves. It must not fire the weapon but leave it
        // chosen, so that a touch on the field casts it once the next wave fights.
        TestPlayerInput.Drag("Fight/commander/weapon1", field);
        game.Await(() => Fight.IsFighting);
        Assert.True(commander.IsReady(Thunderstroke));
        TestPlayerInput.TouchAt(field);
        Assert.False(commander.IsReady(Thunderstroke));

        commander.ClearArtifactSkillCD(Thunderstroke);
        Kill(CampIds.Enemy);
        game.Await(() => !Fight.IsFighting);
        // The second case holds the finger down across the start of the wave: touched and moved
        // before it, lifted after it. The release must then cast the skill. The frames in between
        // let the game see each phase by itself.
        Input.Touch(1, TestPlayerInput.MiddleOf("Fight/commander/weapon1"), TouchPhase.Began);
        Game.Current.Frame(0.02);
        Input.Touch(1, field, TouchPhase.Moved);
        game.Await(() => Fight.IsFighting);
        Input.Touch(1, field, TouchPhase.Ended);
        Game.Current.Frame(0.02);
        Assert.False(commander.IsReady(Thunderstroke));

        static string Shown(string side) => TestPlayerInput.Find($"Fight/commander/{side}")!.Text;
    }

    [Fact]
    public void Skipping_between_two_waves_skips_all_that_follow()
    {
        game.Run("Battle.Start { waves = { { [2] = 101 }, { [2] = 101 }, { [2] = 101 } }, seconds = 0 }");
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        Kill(CampIds.Enemy);
        game.Await(() => !Fight.IsFighting);
        TestPlayerInput.Touch("Fight/skip");
        // With all later waves skipped there is nothing left to choose, so the button has to go.
        Assert.False(TestPlayerInput.Find("Fight/skip")!.Visible);
        // Both remaining waves are checked, since a skip that held for just the next one would
        // pass with two.
        for (var wave = 2; wave <= 3; wave++)
        {
            game.Await(() => Fight.IsFighting && Director.GetCurBattleIndex() == wave);
            Assert.Equal(20f, Time.Scale);
            Kill(CampIds.Enemy);
        }
    }

    [Fact]
    public void Battle_can_be_restarted_and_left_while_the_cover_closes()
    {
        March("boss");
        AwaitHalfClosedCover();
        game.Run("Battle.Restart()");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        AwaitHalfClosedCover();
        TestPlayerInput.Press(Key.Escape);
        TestPlayerInput.Touch("Pause/retreat");
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));

        // Expects the deployment screen and starts a fight from there, which is why the restart
        // above is awaited before the second call.
        void AwaitHalfClosedCover()
        {
            TestPlayerInput.Touch("Deployment/fight");
            game.Await(() => Fight.IsFighting && TestPlayerInput.Find("Fight") is not null);
            Kill(CampIds.Enemy);
            // Past half but not waiting for the end, so that the restart or retreat falls into the
            // middle of the transition.
            game.Await(() => TestPlayerInput.Find("Fight/cover")!.Alpha > 0.5f);
        }
    }

    [Fact]
    public void Defeats_pay_nothing_and_can_be_retried()
    {
        March("arena");
        var camera = Camera.Main!.Owner;
        var before = camera.Position;
        // Dragging the field to the left moves the camera to the right, as if the ground were
        // pulled along.
        TestPlayerInput.Drag(new Vector2(Screen.Width, Screen.Height) / 2f, new Vector2(Screen.Width / 4f, Screen.Height / 2f));
        Assert.True(camera.Position.X > before.X + 10f);
        Input.TurnWheel(3f);
        // The wheel gets a second to take effect before the camera's height is compared.
        game.Seconds(1f);
        Assert.True(camera.Position.Y < before.Y - 10f);

        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        Kill(CampIds.Self);
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null, seconds: 3f);
        // Blend is the strength of the colour effect on the camera: full after a defeat, and back
        // to 0 once the battle is tried again, as checked below.
        Assert.Equal(("Defeat", 1f), (TestPlayerInput.Find("Result/verdict")!.Text, camera.Get<ColorLookupEffect>()!.Blend));
        game.Seconds(4f);
        TestPlayerInput.Touch("Result/again");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        Assert.Equal((0f, "100 soldiers"),
            (camera.Get<ColorLookupEffect>()!.Blend, TestPlayerInput.Find("Deployment/strength/own/soldiers")!.Text));

        TestPlayerInput.Press(Key.Escape);
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));
        TestPlayerInput.Press(Key.Escape);
        // Still the starting amount, so neither the defeat nor leaving the second try has paid
        // anything.
        Assert.Equal("20,000", TestPlayerInput.Find("Home/coin")!.Text);
    }

    /// <summary>
    /// In the first case the result screen fails to open after two waves, and the game must go home
    /// by itself. In the second nothing carries the battle on after wave one, so the player has to
    /// retreat.
    /// </summary>
    [Theory]
    [InlineData("require('Screens.Result').Open = function() error 'broken' end", 2)]
    [InlineData("Battle.Director():RemoveTransitionEvent()", 1)]
    public void Errors_at_the_end_of_a_wave_still_lead_home(string error, int waves)
    {
        March("boss");
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        game.Run(error);
        // Set before the wave ends, because that is when the broken function is called.
        game.ExpectsErrors = true;
        for (var wave = 1; wave <= waves; wave++)
        {
            game.Await(() => Fight.IsFighting && Director.GetCurBattleIndex() == wave);
            // The second wave is lost on purpose, so the broken result screen is reached by a
            // defeat.
            Kill(wave == 1 ? CampIds.Enemy : CampIds.Self);
            game.Seconds(1f);
        }
        if (waves == 1)
        {
            game.Seconds(5f);
            TestPlayerInput.Press(Key.Escape);
            TestPlayerInput.Touch("Pause/retreat");
        }
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));
        // One error for the broken result screen with two waves, none for the removed event with
        // one.
        Assert.Equal(waves - 1, game.TakeErrors().Count);
    }

    [Fact]
    public void Battles_can_be_left_while_a_troop_is_dragged()
    {
        March("arena");
        var (from, to) = (TestPlayerInput.MiddleOf(Tag(Troop(101))), TestPlayerInput.MiddleOf(Tag(Troop(401))));
        Input.Touch(1, from, TouchPhase.Began);
        Game.Current.Frame(0.02);
        Input.Touch(1, to, TouchPhase.Moved);
        TestPlayerInput.Press(Key.Escape);
        // The finger is lifted only after Escape, so the end of the drag arrives while the battle
        // is already being left.
        Input.Touch(1, to, TouchPhase.Ended);
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));
    }

    [Fact]
    public void Battle_names_can_contain_percent_signs()
    {
        // A percent sign is special in Lua patterns and format strings, so a name passed through
        // either without care would be altered or raise an error.
        game.Run("Battle.Start { enemy = { [2] = 101 }, name = '100% Soot' }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        Assert.Equal("100% Soot", TestPlayerInput.Find("Deployment/name")!.Text);
    }

    [Fact]
    public void Only_the_enemys_lord_has_the_name_of_the_battle()
    {
        game.Run("Battle.Start { own = { [2] = 202 }, enemy = { [2] = 202 }, lord = 202, name = 'Brogg' }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        // Both armies have the same kind of troop, so nothing but the side can decide which name
        // is shown. Sorting by camp puts the own troop first.
        Assert.Equal(["Redhorn Clan", "Brogg"],
            Director.TroopObjDic.Values.OrderBy(troop => troop.Camp).Select(troop => TestPlayerInput.Find(Tag(troop))!.Text));
        var messages = game.Evaluate("BattleScreens.CorpsName(202, Battle.Camp.Own) .. BattleScreens.CorpsName(202, Battle.Camp.Enemy)");
        // The two names are joined without a separator, own side first.
        Assert.Equal("Redhorn ClanBrogg", messages);
    }

    [Fact]
    public void Frames_regain_their_usual_look_when_a_troop_is_dropped()
    {
        game.Run("Battle.Start { enemy = { [2] = 101 } }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        var frames = SceneObject.Find("embattle")!.Children.Select(frame => frame.Get<Renderer>()!).ToArray();
        var usual = frames.Select(frame => frame.SharedMaterial).ToArray();
        var (from, to) = (TestPlayerInput.MiddleOf(Tag(Troop(101))), TestPlayerInput.MiddleOf(Tag(Troop(401))));
        Input.Touch(1, from, TouchPhase.Began);
        Game.Current.Frame(0.02);
        // Shows that picking up a troop does change the frames. Without it, the final comparison
        // would pass even if they were never highlighted.
        Assert.NotEqual(usual, frames.Select(frame => frame.SharedMaterial));
        // Dropped first where it was picked up, then on another troop, so that both ways of ending
        // a drag must restore the materials.
        Input.Touch(1, from, TouchPhase.Ended);
        Game.Current.Frame(0.02);
        TestPlayerInput.Drag(from, to);
        Assert.Equal(usual, frames.Select(frame => frame.SharedMaterial));
    }

    [Fact]
    public void A_boss_roars_before_the_fight_begins()
    {
        game.Run("Battle.Start { enemy = { [2] = 250, boss = 2 } }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        var boss = Director.TroopObjDic.Values.Single(troop => troop.BossTroop).UnitsMap.Values.First(soldier => soldier.m_leader > 0);
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => boss.Owner.Get<Animator>()!.CurrentState == "Roars");
        // During the roar the fight hasn't begun, yet the formation can no longer be changed.
        Assert.Equal((false, false), (Fight.IsFighting, TestPlayerInput.CanTouch(Tag(Troop(101)))));
        game.Await(() => Fight.IsFighting && TestPlayerInput.CanTouch("Fight/pause"));
    }

    [Fact]
    public void Restarting_during_the_boss_cut_scene_returns_to_deployment()
    {
        game.Run("Battle.Start { enemy = { [2] = 250, boss = 2 } }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        // The reference is kept because the cut-scene disables this very camera, and the test has
        // to see it enabled again.
        var eye = Camera.Main!;
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => Fight.IsFighting);
        Kill(CampIds.Enemy);
        game.Await(() => !eye.Enabled);

        game.Run("Battle.Restart()");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        Assert.True(eye.Enabled);
        // The restart must also remove the cut-scene's object, not just switch the camera back.
        Assert.Null(Director.Owner.Child("BossFalls(Clone)"));

        // The cut-scene plays again when the boss dies again.
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => Fight.IsFighting);
        Kill(CampIds.Enemy);
        game.Await(() => !eye.Enabled);
        game.Await(() => eye.Enabled && TestPlayerInput.Find("Result") is not null);
    }

    [Fact]
    public void Deployment_highlights_targets_along_the_rank_or_file()
    {
        game.Run("Battle.Start { own = { [1] = 504, [8] = 508, [9] = 101 }, enemy = { [3] = 101, [4] = 102, [12] = 103 } }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        // The places form ranks of four: 1 to 4, 5 to 8 and 9 to 12. From place 1, troop 504
        // reaches along its rank to 3 and 4, and from 8, troop 508 reaches along the file to 4 and
        // 12. Troop 101 highlights nobody. Held over place 9, troop 504 reaches 103 on 12.
        Assert.Equal(["101 102", "102 103", "", "103"], [Reached(504), Reached(508), Reached(101), Reached(504, over: 101)]);

        string Reached(int kind, int over = 0)
        {
            var from = TestPlayerInput.MiddleOf(Tag(Troop(kind)));
            Input.Touch(1, from, TouchPhase.Began);
            Game.Current.Frame(0.02);
            if (over != 0)
            {
                Input.Touch(1, TestPlayerInput.MiddleOf(Tag(Troop(over))), TouchPhase.Moved);
                Game.Current.Frame(0.02);
                Game.Current.Frame(0.02);
            }
            var reached = Director.TroopObjDic.Values
                .Where(troop => troop.Camp == CampIds.Enemy
                    && ((UiComponent)TestPlayerInput.Find(Tag(troop))!).Controller("reached")!.SelectedPage == "yes")
                .Select(troop => troop.Cid).Order();
            // The query is lazy, so it has to be joined here while the troop is still held; after
            // the release the highlights could be gone.
            var all = string.Join(' ', reached);
            // Lifting the finger at the starting point leaves the formation unchanged for the next
            // call.
            Input.Touch(1, from, TouchPhase.Ended);
            Game.Current.Frame(0.02);
            return all;
        }
    }

    /// <summary>
    /// Single throws unless exactly one own troop is of this kind, so armies used here must not
    /// contain it twice.
    /// </summary>
    private static CTroop Troop(int kind) => Director.TroopObjDic.Values.Single(troop => troop.Camp == CampIds.Self && troop.Cid == kind);

    private static string Tag(CTroop troop) => $"Deployment/troops/troop{troop.Tid}";

    /// <summary>
    /// Copies the soldiers who can still fight into an array, so the result is a snapshot and must
    /// be taken anew after each frame.
    /// </summary>
    private static CUnit[] Living(int camp) =>
    [
        .. Director.TroopObjDic.Values.Where(troop => troop.Camp == camp).SelectMany(troop => troop.UnitsMap.Values)
            .Where(BattleToolkits.IsFighting),
    ];

    private static void Kill(int camp)
    {
        foreach (var troop in new CampTroopEnumerator(Director.TroopObjDic, camp))
            troop.SetDead();
    }

    /// <summary>
    /// Expects the home screen and returns once the deployment screen accepts touches, so callers
    /// can drag troops or start the fight at once.
    /// </summary>
    private void March(string building)
    {
        TestPlayerInput.Touch($"Home/{building}");
        TestPlayerInput.Touch("Challenge/march");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
    }
}
