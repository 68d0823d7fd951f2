/*
 * Tests what floats above units: health bars, damage numbers, skill names and speech bubbles. The
 * fight is not started; the tests feed changes to a unit's UIPanelManager, advance the battle, and
 * read the widget held by the WorldUiPanel on its HpSlider(Clone) child. Layout tests turn widget
 * parts into screen rectangles with PlaceOf and compare them with AssertApart. Screen positions
 * depend on the camera, so a projection has to be taken again after the camera moves.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class BarTests : IDisposable
{
    private readonly TestBattle battle = new("{ own = { 101 }, enemy = { 202, boss = 1 } }");
    /// <summary>
    /// A soldier without leader rank, because the bars of leaders are up even without damage.
    /// </summary>
    private readonly CUnit soldier;

    public BarTests() => soldier = battle.Soldiers(Camp.Self).First(unit => unit.m_leader == 0);

    private UiComponent Widget => WidgetOf(soldier);

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Health_bars_appear_on_damage_and_hide_three_seconds_later()
    {
        Report(-5, showsBar: 0);
        Report(0);
        Assert.False(IsUp(soldier));
        soldier.m_AttributeManager.SetCurHp(soldier.MaxHp / 4);
        Report(-5, showsBar: 0, isCritical: true);
        battle.Seconds(2f);
        // This report starts the three seconds anew: the bar is still up 2.8 seconds later, 4.8
        // after the previous report, and gone after 3.1.
        Report(-5);
        battle.Seconds(2.8f);
        Assert.True(IsUp(soldier));
        // The bar shows percent, so a quarter of full health is 25; the tolerance allows for
        // rounding in the division.
        Assert.Equal(25, Widget.Child<UiProgressBar>("Slider_Hp_self")!.Value, tolerance: 0.5);
        battle.Seconds(0.3f);
        Assert.False(IsUp(soldier));

        var (leader, boss) = (LeaderOf(Camp.Self), LeaderOf(Camp.Enemy));
        Assert.True(IsUp(leader) && IsUp(boss));
        Assert.Equal(["assault", "boss"], new[] { (leader, "self"), (boss, "other") }
            .Select(bar => WidgetOf(bar.Item1).Child<UiComponent>($"Slider_Hp_{bar.Item2}")!.Controller("Ctrl_Type")!.SelectedPage));
    }

    [Fact]
    public void Damage_numbers_reuse_three_labels()
    {
        // Three labels serve this kind of number, so the fourth change, -4, replaces -1 in the
        // first label. The list below follows the order of the labels, not of the reports.
        Array.ForEach([-1, -250, 40, -4], change => Report(change, number: 1));
        Report(-7, number: 2);
        // Neither this number nor the missed -9 is shown; the miss plays a transition instead.
        Report(-8, number: 3);
        Report(-9, number: 2, isMissed: true);
        Assert.Equal(["-4", "-250", "40", "-7"], Numbers());
        Assert.True(Widget.Transition("Tran_miss")!.IsPlaying);
        battle.Seconds(1f);
        Assert.Empty(Numbers());
    }

    [Fact]
    public void Losses_of_the_player_have_a_colour_of_their_own_also_on_reused_models()
    {
        var (own, ownHealing) = ReportAndGetColours();
        // The same model changes sides. Its bar has to be set up again for the new camp before the
        // colours are read.
        soldier.m_camp = (int)Camp.Enemy;
        soldier.SetHpSliderComponnet("HpSlider");
        var (enemy, enemyHealing) = ReportAndGetColours();
        Assert.DoesNotContain(own, enemy.Contains);
        Assert.Equal(ownHealing, enemyHealing);

        (Color[] Damage, Color Healing) ReportAndGetColours()
        {
            Report(-5, number: 1);
            Report(-5, number: 2);
            Report(5, number: 1);
            // Each visible group shows exactly one of its texts, otherwise Single throws. The
            // healing is told from the two losses by its text "5".
            var shown = Widget.Children.Where(c => c.Name.StartsWith("Wind_") && c.Visible)
                .Select(c => c.Children[0].Children.Single(text => text.Visible));
            var colours = shown.ToLookup(text => text.Text == "5", text => text.Color);
            // Lets the labels vanish, so that the next call does not count them among its own.
            battle.Seconds(1f);
            return ([.. colours[false]], colours[true].Single());
        }
    }

    [Fact]
    public void Troop_damage_is_merged_into_one_number_except_for_leaders()
    {
        var troop = battle.Soldiers(Camp.Self);
        // The second round strikes in reverse order, so the result must not depend on when the
        // leader is hit.
        for (var blow = 0; blow < 2; blow++)
        {
            foreach (var struck in troop)
                struck.Owner.Get<UIPanelManager>()!.UpdateFightInfoSummary(new BaseUnitInfoStruct { b_hp = -250 }, 2, 1, false);
            var shown = troop.Select(WidgetOf).Where(widget => widget.Child("Wind_god_1")!.Visible).ToArray();
            var numbers = shown.Select(widget => widget.Child<UiComponent>("Wind_god_1")!.Child("Text_Red")!.Text);
            // Exactly two widgets show a number: one has the sum of the ordinary soldiers, -6000
            // for 24 of them, the other the leader's own -250. Sorting by length puts the sum
            // first.
            Assert.Equal([$"{-250 * (troop.Count - 1)}", "-250"], numbers.OrderByDescending(text => text.Length));
            battle.Seconds(1f);
            troop.Reverse();
        }
    }

    [Fact]
    public void Floating_texts_do_not_overlap()
    {
        var leaders = battle.Soldiers(Camp.Self).Concat(battle.Soldiers(Camp.Enemy)).Where(unit => unit.m_leader > 0).ToArray();
        var bubbles = leaders
            .Select(_ => ResManager.ResourceLoad.LoadPrefab("Model/Other/BattleTalkUI")!.Get<UITalkController>()!).ToArray();
        foreach (var leader in leaders)
        {
            var bar = leader.Owner.Get<UIPanelManager>()!;
            // The first pass moves leaders[0] itself, so the later leaders end up one unit beside
            // it, close enough for their texts to collide.
            leader.Owner.Position = leaders[0].Position + Vector3.UnitX;
            bar.ShowSkillName("With All Might", 2f);
            for (var hit = 0; hit < 3; hit++)
                bar.UpdateFightInfoSummary(new BaseUnitInfoStruct { b_hp = -12345 }, 1, 1, false);
        }
        foreach (var (leader, bubble) in leaders.Zip(bubbles))
        {
            bubble.SetTalkParent(leader.GetBind(ROLE_EFFECT_BIND.Head));
            bubble.SetTalkText("Charge!", 5f, null);
        }
        var projection = new ScreenProjection(Camera.Main!);
        battle.Steps(1);
        // This query is lazy and captures the projection variable: each enumeration measures the
        // bubbles anew, with the projection assigned last. The captions below work the same way.
        var spoken = bubbles.Select(bubble => bubble.Owner.Get<WorldUiPanel>()!)
            .Select(panel => PlaceOf(panel.Content!.Child("bubble")!, panel.ToScreen(projection)));
        AssertApart([.. leaders.SelectMany(leader => Texts(leader, projection)), .. spoken]);

        // A text of the screen covers the first caption: all floating texts must avoid it.
        var (captions, toScreen) =
            (leaders.Select(leader => Texts(leader, projection).First()), Matrix3x2.CreateScale(Game.Current.Ui.ContentScale));
        // Divides by the content scale to turn screen pixels into the units of the UI, in which
        // the new text is placed.
        var position = captions.First().Low / toScreen.M11;
        var news = new UiText { Text = "news", FontSize = 60f, Grows = true, X = position.X, Y = position.Y };
        Game.Current.Ui.Add(news);
        FieldTexts.KeepClearOf(news);
        AssertApartForSeconds(() => [PlaceOf(news, toScreen), .. captions, .. spoken]);

        // A bar along the screen's upper edge leaves no room above the captions, so they move below it.
        var edge = new UiComponent { Width = Game.Current.Ui.Width, Height = news.Y };
        Game.Current.Ui.Add(edge);
        FieldTexts.KeepClearOf(edge);
        AssertApartForSeconds(() => [PlaceOf(edge, toScreen), PlaceOf(news, toScreen), .. captions, .. spoken]);
        Assert.All(captions, caption => Assert.True(caption.Low.Y > 0f));

        // Without any free position they are left out.
        edge.Height = Game.Current.Ui.Height;
        // The bar now fills the whole screen. Texts without a place get alpha 0, and come back as
        // soon as the bar is invisible and no longer counts as an obstacle.
        battle.Steps(1);
        Assert.All(leaders, leader => Assert.Equal(0f, WidgetOf(leader).Child("title")!.Parent!.Alpha));
        edge.Visible = false;
        battle.Steps(1);
        Assert.All(leaders, leader => Assert.Equal(1f, WidgetOf(leader).Child("title")!.Parent!.Alpha));

        // At the edge of the window, texts stay inside.
        for (; projection.ToScreen(leaders[0].Position).X > 40f; projection = new ScreenProjection(Camera.Main!))
            Camera.Main!.Owner.Position += Vector3.UnitX / 4f;
        battle.Steps(1);
        projection = new ScreenProjection(Camera.Main!);
        // The left side of each bubble must be inside the window, yet still near the leaders.
        Assert.All(spoken, text => Assert.InRange(text.Low.X, 0f, 40f));

        // Also while they move to their new positions.
        void AssertApartForSeconds(Func<(Vector2 Low, Vector2 High)[]> find)
        {
            // The places are looked up again after each step, so an overlap on the way is caught
            // as well as one at the end.
            for (var i = 0; i < 40; i++)
            {
                battle.Steps(1);
                AssertApart(find());
            }
        }
    }

    [Fact]
    public void Skill_names_do_not_cover_the_icons_of_troops()
    {
        var (one, other) = (LeaderOf(Camp.Self), LeaderOf(Camp.Enemy));
        one.Owner.Get<UIPanelManager>()!.ShowSkillName("With All Might", 5f);
        // Raises the other leader from 0 to 2.75 in twelve steps, so that its icon passes the
        // caption at different heights. The caption must clear both icons each time.
        for (var height = 0f; height < 3f; height += 0.25f)
        {
            other.Owner.Position = one.Position + Vector3.UnitY * height;
            battle.Steps(1);
            var projection = new ScreenProjection(Camera.Main!);
            AssertApart([Texts(one, projection).First(), IconOf(one, "self", projection)]);
            AssertApart([Texts(one, projection).First(), IconOf(other, "other", projection)]);
        }
    }

    [Fact]
    public void Models_outside_battles_have_no_health_bar()
    {
        // Loads the soldier's model afresh, without a battle unit; the bar object exists on it but
        // must be inactive.
        var actor = ResManager.ResourceLoad.LoadPrefab(BattleWarriorManager.Instance.GetWarriorData(soldier.m_modeId)!._path!)!;
        Assert.False(actor.Child("HpSlider(Clone)")!.Active);
    }

    /// <summary>
    /// Compares each area with those before it, which covers each pair once. Two areas overlap if
    /// they do so on both axes; with strict comparisons, touching edges pass.
    /// </summary>
    private static void AssertApart((Vector2 Low, Vector2 High)[] texts)
    {
        foreach (var (i, (low, high)) in texts.Index())
            Assert.DoesNotContain(texts[..i], other =>
                low.X < other.High.X && high.X > other.Low.X && low.Y < other.High.Y && high.Y > other.Low.Y);
    }

    private static UiComponent WidgetOf(CUnit unit) => unit.Owner.Child("HpSlider(Clone)")!.Get<WorldUiPanel>()!.Content!;

    /// <summary>The screen areas of the unit's caption and damage numbers.</summary>
    private static IEnumerable<(Vector2 Low, Vector2 High)> Texts(CUnit unit, ScreenProjection projection)
    {
        var (root, toScreen) = (WidgetOf(unit), unit.Owner.Child("HpSlider(Clone)")!.Get<WorldUiPanel>()!.ToScreen(projection));
        var numbers = Enumerable.Range(1, 3).Select(i => root.Child<UiComponent>($"Wind_Wave_{i}")!.Child<UiText>("Text_Red")!);
        return numbers.Prepend(root.Child<UiText>("title")!).Select(text => PlaceOf(text, toScreen));
    }

    private static (Vector2 Low, Vector2 High) IconOf(CUnit leader, string side, ScreenProjection projection) => PlaceOf(
        WidgetOf(leader).Child<UiComponent>($"Slider_Hp_{side}")!.Child("icon")!,
        leader.Owner.Child("HpSlider(Clone)")!.Get<WorldUiPanel>()!.ToScreen(projection));

    /// <summary>Slightly smaller than the actual area, since texts may touch each other.</summary>
    private static (Vector2 Low, Vector2 High) PlaceOf(UiObject part, Matrix3x2 toScreen)
    {
        // A text is measured by its actual size, centred in its box, other parts by the whole box.
        // In a box 100 wide, a text of 40 reaches from 30.04 to 69.96.
        var room = new Vector2(part.Width, part.Height);
        var half = (part is UiText text ? new Vector2(text.TextWidth, text.TextHeight) : room) * 0.499f;
        return (Vector2.Transform(part.ToRoot(room / 2f - half), toScreen), Vector2.Transform(part.ToRoot(room / 2f + half), toScreen));
    }

    /// <summary>
    /// The bar counts as up if its object is active and the health group inside is visible; either
    /// one can hide it.
    /// </summary>
    private static bool IsUp(CUnit unit) => unit.Owner.Child("HpSlider(Clone)")!.Active && WidgetOf(unit).Child("Group_hp")!.Visible;

    private CUnit LeaderOf(Camp camp) => battle.Soldiers(camp).First(unit => unit.m_leader > 0);

    private IEnumerable<string> Numbers() => Widget.Children
        .Where(c => c.Name.StartsWith("Wind_") && c.Visible)
        .SelectMany(c => c.Children[0].Children)
        .Where(c => c.Visible)
        .Select(c => c.Text);

    /// <summary>
    /// Talks to the panel alone and leaves the soldier's attributes as they are, so a test that
    /// needs a certain health sets it first. By default the bar is requested but no number.
    /// </summary>
    private void Report(int change, int number = 0, int showsBar = 1, bool isCritical = false, bool isMissed = false) =>
        soldier.Owner.Get<UIPanelManager>()!.UpdateFightInfoSummary(
            new BaseUnitInfoStruct { b_hp = change, b_crit = isCritical, b_miss = isMissed }, number, showsBar, false);
}
