using Engine;
using GameHost;
using Xunit;

public sealed class BarTests : IDisposable
{
    private readonly TestBattle battle = new("{ own = { 101 }, enemy = { 202, boss = 1 } }");
    private readonly CUnit soldier;

    public BarTests() => soldier = battle.Soldiers(Camp.Self).First(unit => unit.m_leader == 0);

    private UiComponent Widget => WidgetOf(soldier);

    public void Dispose() => battle.Dispose();

    [Fact]
    public void A_soldiers_bar_comes_with_a_wound_and_goes_three_seconds_after_the_last()
    {
        Report(-5, showsBar: 0);
        Report(0);
        Assert.False(IsUp(soldier));
        soldier.m_AttributeManager.SetCurHp(soldier.MaxHp / 4);
        Report(-5, showsBar: 0, isCritical: true);
        battle.Seconds(2f);
        Report(-5);
        battle.Seconds(2.8f);
        Assert.True(IsUp(soldier));
        Assert.Equal(25, Widget.Child<UiProgressBar>("Slider_Hp_self")!.Value, tolerance: 0.5);
        battle.Seconds(0.3f);
        Assert.False(IsUp(soldier));

        var (leader, boss) = (LeaderOf(Camp.Self), LeaderOf(Camp.Enemy));
        Assert.True(IsUp(leader) && IsUp(boss));
        Assert.Equal(["assault", "boss"], new[] { (leader, "self"), (boss, "other") }
            .Select(bar => WidgetOf(bar.Item1).Child<UiComponent>($"Slider_Hp_{bar.Item2}")!.Controller("Ctrl_Type")!.SelectedPage));
    }

    [Fact]
    public void Numbers_share_three_slots_which_are_free_again_when_they_have_risen()
    {
        Array.ForEach([-1, -250, 40, -4], change => Report(change, number: 1));
        Report(-7, number: 2);
        Report(-8, number: 3);
        Report(-9, number: 2, isMissed: true);
        Assert.Equal(["-4", "-250", "40", "-7"], Numbers());
        Assert.True(Widget.Transition("Tran_miss")!.IsPlaying);
        battle.Seconds(1f);
        Assert.Empty(Numbers());
    }

    [Fact]
    public void A_blow_on_a_whole_troop_shows_a_few_numbers_and_so_does_the_next()
    {
        var troop = battle.Soldiers(Camp.Self);
        for (var blow = 0; blow < 2; blow++)
        {
            foreach (var struck in troop)
                struck.Owner.Get<UIPanelManager>()!.UpdateFightInfoSummary(new BaseUnitInfoStruct { b_hp = -250 }, 2, 1, false);
            Assert.InRange(troop.Count(struck => WidgetOf(struck).Child("Wind_god_1")!.Visible), 1, troop.Count / 3);
            battle.Seconds(1f);
            troop.Reverse();
        }
    }

    [Fact]
    public void A_model_that_is_no_soldier_shows_no_bar()
    {
        var actor = ResManager.ResourceLoad.LoadPrefab(BattleWarriorManager.Instance.GetWarriorData(soldier.m_modeId)!._path!)!;
        Assert.False(actor.Child("HpSlider(Clone)")!.Active);
    }

    private static UiComponent WidgetOf(CUnit unit) => unit.Owner.Child("HpSlider(Clone)")!.Get<UiPanel>()!.Content!;

    private static bool IsUp(CUnit unit) => unit.Owner.Child("HpSlider(Clone)")!.Active && WidgetOf(unit).Child("Group_hp")!.Visible;

    private CUnit LeaderOf(Camp camp) => battle.Soldiers(camp).First(unit => unit.m_leader > 0);

    private IEnumerable<string> Numbers() => Widget.Children
        .Where(c => c.Name.StartsWith("Wind_") && c.Visible).SelectMany(c => c.Children).Where(c => c.Visible).Select(c => c.Text);

    private void Report(int change, int number = 0, int showsBar = 1, bool isCritical = false, bool isMissed = false) =>
        soldier.Owner.Get<UIPanelManager>()!.UpdateFightInfoSummary(
            new BaseUnitInfoStruct { b_hp = change, b_crit = isCritical, b_miss = isMissed }, number, showsBar, false);
}
