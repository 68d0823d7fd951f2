using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The sample game's city, played as a player does.</summary>
public sealed class CityTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    private static SceneObject Eye => Camera.Main!.Owner;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_building_opens_after_a_glide_when_it_is_tapped_and_not_when_the_city_is_dragged_by_it()
    {
        game.Steps(2);
        var start = Eye.Position;
        Finger.Drag(Seen("weapons"), Seen("weapons") + new Vector2(60f, 30f));
        game.Seconds(3f);
        Assert.NotNull(Finger.Find("Home"));
        Assert.True(Eye.Position.X < start.X && Eye.Position.Z < start.Z, "the ground follows the finger");

        var (dragged, mark) = (Eye.Position, SceneObject.Find("Town/Buildings/weapons/Bind_Foot/lzc")!.Get<SpriteRenderer>()!);
        Finger.Drag(Seen("weapons"), Seen("weapons"));
        game.StepUntil(() => Finger.Find("Weapons") is not null, 3f);
        Assert.Equal(11f, Eye.Position.Y);
        Assert.NotEqual(Color.White, mark.Color);

        Finger.Press(Key.Escape);
        Assert.Equal(dragged, Eye.Position);

        var lens = Camera.Main!.FieldOfView;
        Input.MovePointer(Seen("corps"));
        Input.TurnWheel(2f);
        game.Seconds(1f);
        Assert.True(Camera.Main.FieldOfView < lens - 3f);
        Assert.NotNull(Finger.Find("Home"));
    }

    [Fact]
    public void Who_presses_Escape_again_and_again_comes_back_from_the_update_too()
    {
        game.Run("require('Screens.Settings').Open()");
        Finger.Touch("Settings/update");
        Assert.Null(Finger.Find("Home"));
        game.Await(() =>
        {
            Input.Press(Key.Escape);
            Input.Release(Key.Escape);
            return Finger.Find("Home") is not null;
        });
    }

    [Fact]
    public void Weapons_keep_their_places_in_battle_and_a_fifth_says_that_it_stays_before_it_is_paid()
    {
        Finger.Touch("Home/weapons");
        for (var weapon = 0; weapon < 5; weapon++)
        {
            Finger.Touch($"Weapons/weapons/{weapon}");
            Assert.Equal(weapon == 4, Finger.Find("Weapons/level")!.Text!.Contains("Would stay home"));
            Forge(weapon, level: 1);
        }
        Forge(4, level: 2);
        Forge(1, level: 2);
        Assert.Equal("1 2 3 5", Marching());

        void Forge(int weapon, int level)
        {
            Finger.Touch($"Weapons/weapons/{weapon}");
            Finger.Touch("Weapons/levelUp");
            game.Await(() => game.Ask($"(Player.Weapon({weapon + 1}) or {{}}).Lv") is double reached && reached == level);
        }

        string Marching() => string.Join(' ', Enumerable.Range(1, 4).Select(place => game.Ask($"Player.MarchingWeapons()[{place}].BaseId")));
    }

    [Fact]
    public void Ten_cards_are_paid_for_and_shown_one_after_the_other_and_the_city_is_as_it_was()
    {
        // With two kinds, of which the player has one, the first card brings the other, and nine are gifts.
        File.WriteAllText(game.Offered + "/tables.json", """{ "corps": [101, 102], "heroes": [1] }""");
        var (view, look) = (Eye.Position, Game.Current.Drawn.Look with { });
        Finger.Touch("Home/recruit");
        Finger.Touch("Recruit/ten");
        game.Await(() => SceneObject.Find("recruit01")!.Children.Count > 0);
        game.StepUntil(() => Finger.CanTouch("Recruit/done"), 40f);

        var shown = Enumerable.Range(1, 10).Select(slot => Assert.Single(SceneObject.Find($"recruit{slot:00}")!.Children)).ToArray();
        var gifts = shown.Select(model => model.Child("UIPanel")?.Get<UiPanel>()!.Content).OfType<UiComponent>().ToArray();
        var (purses, gems) = (Count("coin", "green"), Count("gem", "purple"));
        Assert.Equal((9, 9), (gifts.Length, purses + gems));
        Assert.Null(shown[0].Child("UIPanel"));
        var (coins, gold) = (20_000 - ServerTables.Rule("draw/prices/10"), 100);
        Assert.Equal($"{coins + GiftOf("coin") * purses} {gold + GiftOf("gold") * gems} {4 + 10 - gifts.Length}",
            game.Ask("Player.Role().Coin .. ' ' .. Player.Role().Gold .. ' ' .. #Player.AllCorps()"));
        Assert.Equal(10f, ((ExList)Finger.Find("Recruit/arrivals")!).ItemCount);
        Assert.Equal(SceneObject.Find("Overview")!.Position, Eye.Position);

        Finger.Touch("Recruit/done");
        Finger.Touch("Recruit/ten");
        Assert.StartsWith("You lack", Game.Current.Ui.Children[^1].Text);
        Finger.Press(Key.Escape);
        Assert.Equal((view, look), (Eye.Position, Game.Current.Drawn.Look));

        static int GiftOf(string treasure) =>
            (int)ServerTables.Read("rules.json")["draw"]!["gifts"]!.AsArray().Single(gift => (string?)gift!["of"] == treasure)!["count"]!;

        int Count(string icon, string rank) =>
            gifts.Count(g => g.Icon.EndsWith(icon) && g.Controller("Ctrl_Quality")!.SelectedPage == rank);
    }

    [Fact]
    public void Corps_that_only_a_newer_server_knows_keep_nobody_from_his_army()
    {
        const int unheardOf = 99999;
        File.WriteAllText(game.Offered + "/tables.json", $$"""{ "corps": [{{unheardOf}}, 101, 201, 401, 501], "heroes": [1] }""");
        game.ChangeSavedPlayer(player => player["corps"]![0]!["baseId"] = unheardOf);
        game.StartAgain();
        Finger.Touch("Home/lineUp");
        Assert.Equal(3.0, game.Ask("#Player.AllCorps()"));
        game.Load("{ enemy = { [2] = 101 } }");
        Assert.Equal(3, game.Troops(Camp.Self).Count);
    }

    [Fact]
    public void Every_recruit_shows_himself_and_comes_to_rest_and_one_without_a_model_keeps_nobody_waiting()
    {
        var figures = (string)game.Ask("""
            (function() local all = {} for _, row in pairs(CorpsRows) do
              all[#all + 1] = BaseSoldierDataMgr.FunGetById(row.soldier1).figure end return table.concat(all, " ") end)()
            """)!;
        var recruits = figures.Split(' ')
            .Select(name => ResManager.ResourceLoad.LoadPrefab($"Model/Recruit/{name}")!.Get<Animator>()!).ToArray();
        Assert.All(recruits, recruit => Assert.Equal("Show", recruit.CurrentState));
        game.Seconds(3f);
        Assert.All(recruits, recruit => Assert.Equal("Idle", recruit.CurrentState));

        game.ExpectsErrors = true;
        game.Run("BaseSoldierDataMgr.FunGetById = function() return { figure = 'nobody' } end");
        game.Run("require('Screens.Recruit').Welcome(101, 'Home')");
        game.StepUntil(() => Finger.CanTouch("Recruit/done"), 3f);
    }

    [Fact]
    public void A_long_press_leads_the_camera_about_the_grove_but_neither_out_of_it_nor_into_the_ground()
    {
        Finger.Touch("Home/recruit");
        game.StepUntil(() => Finger.CanTouch("Recruit/one"), 3f);
        var rest = Eye.Position;
        Input.MovePointer(new Vector2(120f, 50f));
        game.Steps(1);
        Input.Press(MouseButton.Left);
        game.Seconds(1.1f);
        Input.MovePointer(new Vector2(20f, 50f));
        game.Steps(3);
        Assert.Equal(0f, Vector3.Distance(rest + new Vector3(0.75f, 0f, 0.75f), Eye.Position), 0.01f);

        Input.MovePointer(new Vector2(1270f, 600f));
        game.Steps(3);
        Assert.Equal(0f, Vector3.Distance(new Vector3(rest.X - 8f, 4f, rest.Z), Eye.Position), 0.01f);
    }

    [Fact]
    public void The_next_battle_is_one_touch_away()
    {
        Finger.Touch("Home/battles");
        game.Await(() => Game.Current.Scenes.ActiveNumber == (int)SceneName.GameCopy);
    }

    [Fact]
    public void Behind_the_loading_screen_the_bar_passes_all_its_stops_before_the_city_opens()
    {
        var (levels, goals) = (Facade.GetManager<LevelManager>(ManagerName.Level)!, new List<float>());
        game.Run("Screens.Hide() City.Enter(nil, true)");
        game.Await(() =>
        {
            goals.Add(levels.toPercent);
            return Finger.Find("Home") is not null;
        });
        Assert.Equal([0f, 30f, 40f, 60f, 80f, 90f, 100f], goals.Distinct());
    }

    [Fact]
    public void Scripts_that_are_started_anew_lead_back_into_the_city_without_an_error()
    {
        AppConst.DebugMode = true;
        foreach (var before in (string[])["", "Battle.Start({ enemy = { [2] = 101 } })"])
        {
            game.Run(before);
            game.Steps(8);
            Finger.Press(Key.F4);
            game.Seconds(2f);
            game.Await(() => Finger.CanTouch("Home/battles"));
        }
        AppConst.DebugMode = false;
    }

    private static Vector2 Seen(string building) =>
        Camera.Main!.ToScreen(SceneObject.Find($"Town/Buildings/{building}/Bind_Foot")!.Position + Vector3.UnitY)!.Value;
}
