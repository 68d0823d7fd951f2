using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The battle as a player has it: by touches and by Escape.</summary>
public sealed class BattleScreenTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    private static BattleManager Director => SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;

    private static BattlefieldLogic Fight => Director.GetBattlefieldLodgic();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_player_deploys_fights_two_waves_and_brings_the_reward_home()
    {
        March("boss");
        var (militia, archers) = (Troop(101), Troop(401));
        var (front, behind) = (militia.FormationPostion, archers.FormationPostion);
        Finger.Drag(Tag(militia), Finger.MiddleOf(Tag(archers)));
        Assert.Equal((behind, front), (militia.FormationPostion, archers.FormationPostion));
        Finger.Drag(Tag(militia), new Vector2(Screen.Width - 5f, Screen.Height / 2f));
        Assert.Equal(behind, militia.FormationPostion);

        Finger.Touch("Deployment/fight");
        Finger.Touch("Fight/speed");
        Assert.Equal(2f, Time.Scale);
        Finger.Press(Key.Escape);
        Assert.Equal(0f, Time.Scale);
        Finger.Press(Key.Escape);
        Assert.Equal(2f, Time.Scale);
        Finger.Touch("Fight/pause");
        Finger.Touch("Pause/restart");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        Assert.Equal(behind, Troop(101).FormationPostion);

        Finger.Touch("Deployment/fight");
        Finger.Touch("Fight/skip");
        Kill(Camps.Enemy);
        game.Await(() => Fight.IsFighting && Director.GetCurBattleIndex() == 2);
        Assert.Equal("Wave 2 of 2", Finger.Find("Fight/strength/wave")!.Text);
        Assert.Equal(20f, Time.Scale);
        Kill(Camps.Enemy);
        string[] lists = ["Result/own/corps/0", "Result/enemy/corps/0"];
        game.Await(() => Finger.Find("Result/reward") is { Visible: true } && lists.All(first => Finger.Find(first) is not null));
        var coins = ServerTables.Rule("challenges/boss/coin");
        Assert.Equal("Victory!", Finger.Find("Result/verdict")!.Text);
        game.Await(() => Finger.Find("Result/coin")!.Text == $"+{coins:N0}");
        Assert.Equal((4, 3),
            (((UiList)Finger.Find("Result/own/corps")!).ItemCount, ((UiList)Finger.Find("Result/enemy/corps")!).ItemCount));
        Finger.Touch("Result/home");
        Finger.Touch("Challenge/header/back");
        RealTime.Until(() => Finger.Find("Home/coin")!.Text == $"{20_000 + coins:N0}");
    }

    [Fact]
    public void A_defeat_is_grey_pays_nothing_and_can_be_fought_again()
    {
        March("arena");
        var camera = Camera.Main!.Owner;
        var before = camera.Position;
        Finger.Drag(new Vector2(Screen.Width, Screen.Height) / 2f, new Vector2(Screen.Width / 4f, Screen.Height / 2f));
        Assert.True(camera.Position.X > before.X + 10f);
        Input.TurnWheel(3f);
        game.Seconds(1f);
        Assert.True(camera.Position.Y < before.Y - 10f);

        Finger.Touch("Deployment/fight");
        game.Await(() => Finger.Find("Fight") is not null);
        Kill(Camps.Self);
        game.StepUntil(() => Finger.Find("Result") is not null, seconds: 3f);
        Assert.Equal(("Defeat", 1f), (Finger.Find("Result/verdict")!.Text, camera.Get<ColorLookup>()!.Blend));
        game.Seconds(4f);
        Finger.Touch("Result/again");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        Assert.Equal((0f, "100 soldiers"), (camera.Get<ColorLookup>()!.Blend, Finger.Find("Deployment/strength/own/soldiers")!.Text));

        Finger.Press(Key.Escape);
        game.Await(() => Finger.CanTouch("Challenge/march"));
        Finger.Press(Key.Escape);
        Assert.Equal("20,000", Finger.Find("Home/coin")!.Text);
    }

    [Theory]
    [InlineData("require('Screens.Result').Open = function() error 'broken' end", 2)]
    [InlineData("Battle.Director():RemoveTransitionEvent()", 1)]
    public void Whatever_fails_at_the_end_of_a_wave_there_is_a_way_home(string fault, int waves)
    {
        March("boss");
        Finger.Touch("Deployment/fight");
        game.Await(() => Finger.Find("Fight") is not null);
        game.Run(fault);
        game.ExpectsErrors = true;
        for (var wave = 1; wave <= waves; wave++)
        {
            game.Await(() => Fight.IsFighting && Director.GetCurBattleIndex() == wave);
            Kill(wave == 1 ? Camps.Enemy : Camps.Self);
            game.Seconds(1f);
        }
        if (waves == 1)
        {
            game.Seconds(5f);
            Finger.Press(Key.Escape);
            Finger.Touch("Pause/retreat");
        }
        game.Await(() => Finger.CanTouch("Challenge/march"));
        Assert.Equal(waves - 1, game.TakeErrors().Count);
    }

    [Fact]
    public void A_boss_roars_before_the_fight_begins()
    {
        game.Run("Battle.Start { enemy = { [2] = 250, boss = 2 } }");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        var boss = Director.TroopObjDic.Values.Single(troop => troop.BossTroop).UnitsMap.Values.First(soldier => soldier.m_leader > 0);
        Finger.Touch("Deployment/fight");
        game.Await(() => boss.Owner.Get<Animator>()!.CurrentState == "Roars");
        Assert.Equal((false, false), (Fight.IsFighting, Finger.CanTouch(Tag(Troop(101)))));
        game.Await(() => Fight.IsFighting && Finger.CanTouch("Fight/pause"));
    }

    [Fact]
    public void A_restart_while_the_boss_is_seen_to_fall_leads_back_to_the_deployment()
    {
        game.Run("Battle.Start { enemy = { [2] = 250, boss = 2 } }");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        var (eye, light) = (Camera.Main!, Game.Current.Drawn.Look.Ambient);
        Finger.Touch("Deployment/fight");
        game.Await(() => Fight.IsFighting);
        Kill(Camps.Enemy);
        game.Await(() => !eye.Enabled);

        game.Run("Battle.Restart()");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        Assert.Equal((true, light), (eye.Enabled, Game.Current.Drawn.Look.Ambient));
        Assert.Null(Director.Owner.Child("BossFalls(Clone)"));

        // It is seen again when he falls again.
        Finger.Touch("Deployment/fight");
        game.Await(() => Fight.IsFighting);
        Kill(Camps.Enemy);
        game.Await(() => !eye.Enabled);
        game.Await(() => eye.Enabled && Finger.Find("Result") is not null);
    }

    [Fact]
    public void The_deployment_shows_whom_a_troop_strikes_along_its_rank_or_file()
    {
        game.Run("Battle.Start { own = { [1] = 504, [8] = 508, [9] = 101 }, enemy = { [3] = 101, [4] = 102, [12] = 103 } }");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        Assert.Equal(["101 102", "102 103", "", "103"], [Reached(504), Reached(508), Reached(101), Reached(504, over: 101)]);

        string Reached(int kind, int over = 0)
        {
            var from = Finger.MiddleOf(Tag(Troop(kind)));
            Input.Touch(1, from, TouchPhase.Began);
            Game.Current.Frame(0.02);
            if (over != 0)
            {
                Input.Touch(1, Finger.MiddleOf(Tag(Troop(over))), TouchPhase.Moved);
                Game.Current.Frame(0.02);
                Game.Current.Frame(0.02);
            }
            var reached = Director.TroopObjDic.Values.Where(troop => troop.Camp == Camps.Enemy
                && ((UiComponent)Finger.Find(Tag(troop))!).Controller("reached")!.SelectedPage == "yes").Select(troop => troop.Cid).Order();
            var all = string.Join(' ', reached);
            Input.Touch(1, from, TouchPhase.Ended);
            Game.Current.Frame(0.02);
            return all;
        }
    }

    private static CTroop Troop(int kind) => Director.TroopObjDic.Values.Single(troop => troop.Camp == Camps.Self && troop.Cid == kind);

    private static string Tag(CTroop troop) => $"Deployment/troops/troop{troop.Tid}";

    private static void Kill(int camp)
    {
        foreach (var troop in new TroopsOfCamp(Director.TroopObjDic, camp))
            troop.SetDead();
    }

    private void March(string building)
    {
        Finger.Touch($"Home/{building}");
        Finger.Touch("Challenge/march");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
    }
}
