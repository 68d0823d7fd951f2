/*
 * Plays the city of a complete game through its screens, from forging weapons and drawing cards to
 * starting a battle. For each test a new TestBattle without a battle is created, and Dispose ends
 * it. Tests touch UI paths such as "Home/weapons" or the place on screen where a building is seen,
 * then let time pass by fixed steps or until a condition holds. Results are read from the UI, the
 * scene and the camera, or from the scripts through Evaluate. Input, Camera.Main and Game.Current
 * are static, so the tests depend on one current game.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The sample game's city, controlled by touches.</summary>
public sealed class CityTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    private static SceneObject Eye => Camera.Main!.Owner;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Tapping_a_building_opens_it_but_dragging_does_not()
    {
        game.Steps(2);
        var start = Eye.Position;
        // The finger moves by (60, 30), so the camera must move the opposite way, to lower X and
        // Z, for the ground to stay under it. The three seconds afterwards give a wrongly opened
        // building time to replace Home.
        TestPlayerInput.Drag(Seen("weapons"), Seen("weapons") + new Vector2(60f, 30f));
        game.Seconds(3f);
        Assert.NotNull(TestPlayerInput.Find("Home"));
        Assert.True(Eye.Position.X < start.X && Eye.Position.Z < start.Z, "the ground did not follow the finger");

        // Remembers the place after the drag, because Escape must lead back there and not to the
        // starting point.
        var (dragged, mark) = (Eye.Position, SceneObject.Find("Town/Buildings/weapons/Bind_Foot/lzc")!.Get<SpriteRenderer>()!);
        // A drag that ends where it began is a tap. It opens the building, lowers the camera to
        // height 11 and tints the building's mark.
        TestPlayerInput.Drag(Seen("weapons"), Seen("weapons"));
        game.StepUntil(() => TestPlayerInput.Find("Weapons") is not null, 3f);
        Assert.Equal(11f, Eye.Position.Y);
        Assert.NotEqual(Color.White, mark.Color);

        TestPlayerInput.Press(Key.Escape);
        Assert.Equal(dragged, Eye.Position);

        var lens = Camera.Main!.FieldOfView;
        Input.MovePointer(Seen("corps"));
        // Turning the wheel by 2 must narrow the field of view by more than 3 without leaving
        // Home.
        Input.TurnWheel(2f);
        game.Seconds(1f);
        Assert.True(Camera.Main.FieldOfView < lens - 3f);
        Assert.NotNull(TestPlayerInput.Find("Home"));
    }

    [Fact]
    public void Repeated_Escape_also_returns_from_the_update()
    {
        game.Run("require('Screens.Settings').Open()");
        TestPlayerInput.Touch("Settings/update");
        Assert.Null(TestPlayerInput.Find("Home"));
        // The key is pressed and released within the polled condition, so every poll is a new
        // keystroke. The test does not fix how many are needed, just that they end at Home.
        game.Await(() =>
        {
            Input.Press(Key.Escape);
            Input.Release(Key.Escape);
            return TestPlayerInput.Find("Home") is not null;
        });
    }

    [Fact]
    public void Weapons_keep_their_slots_and_a_fifth_warns_before_payment()
    {
        TestPlayerInput.Touch("Home/weapons");
        // Weapons count from 0 here and from 1 in the scripts. The preselected index runs 0, 1, 2,
        // 3 and then stays at 3, since there are four slots. The fifth weapon must therefore be
        // touched by hand, and its warning must show before Forge pays for it.
        for (var weapon = 0; weapon < 5; weapon++)
        {
            // The next missing weapon is chosen as long as there is room.
            game.Await(() => (TestPlayerInput.Find("Weapons/weapons") as UiList)?.SelectedIndex == Math.Min(weapon, 3));
            TestPlayerInput.Touch($"Weapons/weapons/{weapon}");
            Assert.Equal(weapon == 4, TestPlayerInput.Find("Weapons/level")!.Text!.Contains("Would stay home"));
            Forge(weapon, level: 1);
        }
        // At level 2 weapon 5 takes the fourth slot from weapon 4. Raising weapon 2 afterwards
        // must leave the order alone, which gives "1 2 3 5".
        Forge(4, level: 2);
        Forge(1, level: 2);
        Assert.Equal("1 2 3 5", Marching());

        void Forge(int weapon, int level)
        {
            TestPlayerInput.Touch($"Weapons/weapons/{weapon}");
            TestPlayerInput.Touch("Weapons/levelUp");
            // An unowned weapon is replaced by an empty table, whose Lv is nil. The type pattern
            // then fails and the wait goes on, where indexing nil would raise a script error.
            // Numbers from Lua arrive as double.
            game.Await(() => game.Evaluate($"(Player.Weapon({weapon + 1}) or {{}}).Lv") is double reached && reached == level);
        }

        string Marching() =>
            string.Join(' ', Enumerable.Range(1, 4).Select(slot => game.Evaluate($"Player.EquippedWeapons()[{slot}].BaseId")));
    }

    [Fact]
    public void Ten_card_draws_show_each_card_and_restore_the_city()
    {
        // There are two corps, of which the player has one: the first card brings the other, and the remaining nine are gifts.
        File.WriteAllText(game.UpdateFolder + "/tables.json", """{ "corps": [101, 102], "heroes": [1] }""");
        // The empty "with" copies the environment, so later changes to the live one cannot alter
        // the saved state that is compared at the end.
        var (view, environment) = (Eye.Position, Game.Current.Rendering.Environment with { });
        TestPlayerInput.Touch("Home/recruit");
        TestPlayerInput.Touch("Recruit/ten");
        game.Await(() => SceneObject.Find("recruit01")!.Children.Count > 0);
        game.StepUntil(() => TestPlayerInput.CanTouch("Recruit/done"), 40f);

        var shown = Enumerable.Range(1, 10).Select(slot => Assert.Single(SceneObject.Find($"recruit{slot:00}")!.Children)).ToArray();
        // Gifts are recognised by a UIPanel child. The model of a corps has none and yields null,
        // which OfType drops, so nine of ten models remain.
        var gifts = shown.Select(model => model.Child("UIPanel")?.Get<WorldUiPanel>()!.Content).OfType<UiComponent>().ToArray();
        var (purses, gems) = (Count("coin", "green"), Count("gem", "purple"));
        // If a gift had an icon and rank that do not belong together, neither count would include
        // it and the sum would fall below 9.
        Assert.Equal((9, 9), (gifts.Length, purses + gems));
        Assert.Null(shown[0].Child("UIPanel"));
        // Works out what the player should own: coins less the price of ten cards, plus the gifts
        // by kind. The corps come to 4 + 10 - 9 = 5, because each card that is not a gift adds
        // one.
        var (coins, gold) = (20_000 - ServerTables.Rule("draw/prices/10"), 100);
        Assert.Equal($"{coins + GiftOf("coin") * purses} {gold + GiftOf("gold") * gems} {4 + 10 - gifts.Length}",
            game.Evaluate("Player.Role().Coin .. ' ' .. Player.Role().Gold .. ' ' .. #Player.AllCorps()"));
        Assert.Equal(10f, ((ExList)TestPlayerInput.Find("Recruit/arrivals")!).ItemCount);
        Assert.Equal(SceneObject.Find("Overview")!.Position, Eye.Position);

        TestPlayerInput.Touch("Recruit/done");
        TestPlayerInput.Touch("Recruit/ten");
        // The coins left do not pay for ten more cards, so the touch must merely add a message,
        // found as the newest child of the UI.
        Assert.StartsWith("You lack", Game.Current.Ui.Children[^1].Text);
        TestPlayerInput.Press(Key.Escape);
        Assert.Equal((view, environment), (Eye.Position, Game.Current.Rendering.Environment));

        // Takes the amount from the server's own rules, so the expectation follows them when they
        // change. Single throws unless exactly one gift has this treasure.
        static int GiftOf(string treasure) =>
            (int)ServerTables.Read("rules.json")["draw"]!["gifts"]!.AsArray().Single(gift => (string?)gift!["of"] == treasure)!["count"]!;

        int Count(string icon, string rank) =>
            gifts.Count(g => g.Icon.EndsWith(icon) && g.Controller("Ctrl_Quality")!.SelectedPage == rank);
    }

    [Fact]
    public void Unknown_corps_do_not_block_the_army_screens()
    {
        const int unheardOf = 99999;
        File.WriteAllText(game.UpdateFolder + "/tables.json", $$"""{ "corps": [{{unheardOf}}, 101, 201, 401, 501], "heroes": [1] }""");
        // Both the table and the save name the unknown corps before the restart, so the program
        // has to start with them. The player's four corps then count as 3, on the list and on the
        // battlefield.
        game.ChangeSavedPlayer(player => player["corps"]![0]!["baseId"] = unheardOf);
        game.RestartProgram();
        TestPlayerInput.Touch("Home/lineUp");
        Assert.Equal(3.0, game.Evaluate("#Player.AllCorps()"));
        game.Load("{ enemy = { [2] = 101 } }");
        Assert.Equal(3, game.Troops(Camp.Self).Count);
    }

    [Fact]
    public void Every_recruit_is_presented_and_missing_models_do_not_block()
    {
        // Gathers the figure of every corps row from the scripts, so newly added corps are tested
        // too. The names are joined by spaces and split again, so a figure must not contain one.
        var figures = (string)game.Evaluate("""
            (function() local all = {} for _, row in pairs(CorpsRows) do
              all[#all + 1] = BaseSoldierDataMgr.FunGetById(row.soldier1).figure end return table.concat(all, " ") end)()
            """)!;
        var recruits = figures.Split(' ')
            .Select(name => ResManager.ResourceLoad.LoadPrefab($"Model/Recruit/{name}")!.Get<Animator>()!).ToArray();
        Assert.All(recruits, recruit => Assert.Equal("Show", recruit.CurrentState));
        game.Seconds(3f);
        Assert.All(recruits, recruit => Assert.Equal("Idle", recruit.CurrentState));

        game.ExpectsErrors = true;
        // From now on each soldier has the figure 'nobody', for which there is no model. Errors
        // are expected, but the screen must still let the player leave.
        game.Run("BaseSoldierDataMgr.FunGetById = function() return { figure = 'nobody' } end");
        game.Run("require('Screens.Recruit').ShowRecruited(101, 'Home')");
        game.StepUntil(() => TestPlayerInput.CanTouch("Recruit/done"), 3f);
    }

    [Fact]
    public void Recruiting_camera_stays_within_the_grove()
    {
        TestPlayerInput.Touch("Home/recruit");
        game.StepUntil(() => TestPlayerInput.CanTouch("Recruit/one"), 3f);
        var rest = Eye.Position;
        Input.MovePointer(new Vector2(120f, 50f));
        game.Steps(1);
        Input.Press(MouseButton.Left);
        // The press has to last before a movement pans the camera. Moving 100 pixels to the left
        // then shifts it by 0.75 in x and z, or 0.0075 per pixel.
        game.Seconds(1.1f);
        Input.MovePointer(new Vector2(20f, 50f));
        game.Steps(3);
        Assert.Equal(0f, Vector3.Distance(rest + new Vector3(0.75f, 0f, 0.75f), Eye.Position), 0.01f);

        Input.MovePointer(new Vector2(1270f, 600f));
        game.Steps(3);
        // The long way back to the right ends at the limits: 8 units below the resting X, with Z
        // as it was at rest.
        Assert.Equal(0f, Vector3.Distance(new Vector3(rest.X - 8f, 4f, rest.Z), Eye.Position), 0.01f);
    }

    [Fact]
    public void Next_battle_starts_with_one_touch()
    {
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => Game.Current.Scenes.ActiveNumber == (int)SceneName.GameCopy);
    }

    [Fact]
    public void City_loading_bar_passes_every_step()
    {
        var (levels, goals) = (Facade.GetManager<LevelManager>(ManagerName.Level)!, new List<float>());
        game.Run("Screens.Hide() City.Enter(nil, true)");
        game.Await(() =>
        {
            // Samples the goal before looking for Home, so the last value is included. Distinct
            // merges repeated samples and keeps their order; a step that is replaced between two
            // polls would be missing and fail the test.
            goals.Add(levels.toPercent);
            return TestPlayerInput.Find("Home") is not null;
        });
        Assert.Equal([0f, 30f, 40f, 60f, 80f, 90f, 100f], goals.Distinct());
    }

    private static Vector2 Seen(string building) =>
        Camera.Main!.ToScreen(SceneObject.Find($"Town/Buildings/{building}/Bind_Foot")!.Position + Vector3.UnitY)!.Value;
}
