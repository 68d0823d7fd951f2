/*
 * Plays whole battles and checks what appears on screen, and that the outcome does not depend on
 * it. Each test builds a TestBattle, starts the fight, moves it on by steps or seconds and then
 * inspects active scene objects, the light or the cameras. Effects and speech bubbles are found
 * through All, which walks the object roots of the current game, so it must be called while the
 * battle under test is that game.
 */
using Engine;
using GameHost;
using Xunit;

/// <summary>The presentation in whole battles.</summary>
public sealed class ShowTests
{
    [Fact]
    public void The_same_seed_gives_the_same_battle_shown_skipped_and_without_any_effect()
    {
        var (shown, seen) = Fight(_ => { });
        Assert.Superset(new HashSet<string> { "SteelHit", "FireBurst", "Burning", "Stunned" }, seen);
        Assert.Equal(shown, Fight(battle => battle.Logic.SetSkip(true)).Outcome);

        // The third fight switches effects off and destroys the pooled objects of those seen
        // before, so it needs the names gathered by the first fight and must come after it.
        var (bare, none) = Fight(_ =>
        {
            SoundController.Instance!.EffectIsOpen = false;
            Array.ForEach([.. seen], name => BattlePrefabManager.Instance.DestroyBattleObjectToPool(name));
        });
        Assert.Empty(none);
        Assert.Equal(shown, bare);

        static (string[] Outcome, HashSet<string> Effects) Fight(Action<TestBattle> prepare)
        {
            using var battle = new TestBattle(own: [101, 304, 401, 501, 502, 404], enemy: [102, 202, 302, 403, 503]).Fight(seed: 7);
            var effects = new HashSet<string>();
            prepare(battle);
            // Set after prepare has run, so the three fights step at the same scale whatever
            // prepare left there.
            Time.Scale = 1f;
            // Takes 100 samples, 10 steps apart. An effect that starts and ends between two
            // samples is missed, so the set holds only what a sample caught.
            for (var i = 0; i < 100; i++)
            {
                battle.Steps(10);
                effects.UnionWith(All<PooledEffect>().Where(e => e.Plays > 0 && e.IsRunning).Select(e => e.nameStr));
            }
            return (battle.Fingerprint(), effects);
        }
    }

    [Fact]
    public void Leaders_say_each_line_when_it_is_due()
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
        var (events, foe) = (BattleEventsLister.Instance, battle.Soldiers(Camp.Enemy).First(unit => unit.m_leader > 0));
        battle.StepUntil(() => Said() != "");
        Assert.Equal("first", Said());
        // Both lines are due at 0.1, but the second appears one step later.
        battle.Steps(1);
        Assert.Equal("first|second", Said());

        battle.Seconds(2f);
        foe.m_AttributeManager.SetCurHp(foe.MaxHp / 2);
        battle.Seconds(1f);
        Assert.Equal("ouch", Said());
        battle.Seconds(2f);
        // Health falls further below 50 percent, yet "ouch" must not return. The line with
        // troopsBeaten = 2 stays silent for two kills and comes with the third; troopsLeft = 2
        // ignores the report of 3 and answers that of 2.
        foe.m_AttributeManager.SetCurHp(foe.MaxHp / 3);
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 3f);
        events.NotifyEventsCallback(BattleEventsEnum.EKillTroop, foe);
        events.NotifyEventsCallback(BattleEventsEnum.EKillTroop, foe);
        Assert.Equal("", Said());
        events.NotifyEventsCallback(BattleEventsEnum.EKillTroop, foe);
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 2f);
        Assert.Equal("third troop|two left", Said());
        events.NotifyEventsCallback(BattleEventsEnum.EUnitUseSkill, foe, 77);
        battle.Steps(2);
        Assert.Equal("take that|two left", Said());

        // Sorted, so the expected text does not depend on the order of the scene objects.
        static string Said() =>
            string.Join('|', All<UITalkController>().Select(b => b.Owner.Get<UiPanel>()!.Content!.Child("Talk_Text")!.Text).Order());
    }

    [Fact]
    public void The_end_of_a_boss_is_shown_once_before_the_result_and_leaves_light_and_camera_as_they_were()
    {
        using var battle = new TestBattle("{ own = { 101, 103 }, enemy = { 101, boss = 1, strength = 0.2 } }");
        // Taken before the fight, as the closing scene changes the light and both must be back
        // afterwards.
        var (light, eye) = (Game.Current.Drawn.Look.Ambient, Camera.Main!);
        Assert.Equal("battleBossBgm", SoundController.Instance!.mBGMResource!.Name);
        Assert.Equal(Camp.Self, battle.Fight().FightToEnd());
        battle.Seconds(1.5f);
        Assert.NotEqual(light, Game.Current.Drawn.Look.Ambient);
        Assert.Null(Finger.Find("Result"));
        Assert.False(battle.Director.PlayCG());

        battle.StepUntil(() => Finger.Find("Result") is not null, seconds: 6f);
        battle.Seconds(0.2f);
        Assert.Equal(light, Game.Current.Drawn.Look.Ambient);
        Assert.Equal([eye], Game.Current.Drawn.Cameras);
        Assert.False(battle.Director.PlayCG());
    }

    private static IEnumerable<T> All<T>() where T : Component =>
        Game.Current.Objects.Roots.SelectMany(root => root.GetBelow<T>(onlyActive: true));
}
