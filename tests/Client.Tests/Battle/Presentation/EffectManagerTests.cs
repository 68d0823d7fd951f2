/*
 * Checks the effects that one soldier's EffectManager plays: where they are attached, how long
 * they last, and which of them a stop may end. The constructor picks a soldier who is not a leader
 * and creates the pools the tests need. The tests then call the manager directly, let battle time
 * pass, and use Playing to see which effects run. Several of them deal with reuse: an instance
 * goes back to its pool and is taken again, and a timer or stop meant for its earlier use must not
 * end the new one.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>Effects on a single soldier, who stands still because the battle has not started.</summary>
public sealed class EffectManagerTests : IDisposable
{
    private readonly TestBattle battle = new(own: [101], enemy: [101]);
    private readonly CUnit soldier;
    private readonly EffectManager looks;

    public EffectManagerTests()
    {
        soldier = battle.Soldiers(Camp.Self).First(unit => unit.m_leader == 0);
        looks = soldier.GetEffectManager()!;
        foreach (var name in new[] { "Updraught", "WarningLane", "FireBurst" })
            BattlePrefabManager.Instance.CreateBattleObjPool(name, $"Animation/effect/{name}", 1, 9);
    }

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Bind_points_are_found_and_unknown_ones_fall_back_to_the_model()
    {
        // Binds 0 to 11 and 55 must give 13 different objects. OfType drops nulls, so a missing
        // point would lower the count too.
        Assert.Equal(13, Enumerable.Range(0, 12).Append(55).Select(looks.GetBindTransform).OfType<SceneObject>().Distinct().Count());
        Assert.Equal(("Head_Bind", "FX_fireball_Bind"), (looks.GetBindTransform(2)!.Name, looks.GetBindTransform(55)!.Name));
        Assert.All([12, 54, 99, -1], bind => Assert.Equal("Particle_View", looks.GetBindTransform(bind)!.Name));
    }

    [Fact]
    public void State_effects_show_once_until_the_last_holder_releases_them()
    {
        // The three calls make three holders of one effect. In the next round, 2 changes nothing
        // and each 1 releases a holder, which leaves one; the last 1 ends the effect. The play
        // count stays at 1, so it is never restarted meanwhile.
        Refresh(0, 0, 0);
        var stars = Assert.Single(Playing<StateBuffEffect>());
        Assert.Equal("Head_Bind", stars.Owner.Parent!.Name);
        Refresh(2, 1, 1);
        Assert.Equal((stars, 1), (Assert.Single(Playing<StateBuffEffect>()), stars.PlayCount));
        Refresh(1);
        Assert.Empty(Playing<StateBuffEffect>());
        Assert.Null(stars.Owner.Parent);

        void Refresh(params int[] operations) => Array.ForEach(operations, o => looks.RefershStateEffect("Stunned", 2, o, nSkip: false));
    }

    [Fact]
    public void Stopping_all_effects_releases_each_once()
    {
        var hit = new BattleHarmInfo { effectStr = "SteelHit" };
        for (var i = 0; i < 5; i++)
            looks.RefershEffect(EffectType.EMomentAnimator, hit, nSkip: false);
        looks.RefershEffect(EffectType.EMomentAnimator, hit, nSkip: true);
        looks.PlayEffect(null, Vector3.Zero, STarget.Target, "FireBurst", new BattleSkillInfo(1) { _sustainTime = 1f });
        looks.onBodyEffectLinkStart(new AnimationEvent(0f, "", "Dust"));
        looks.InitAuraEffectInfo("Animation/effect/BossAura");
        // Nine requests have been made, one of them with nSkip, and 7 pooled effects are running.
        Assert.Equal(7, Playing<PooledVisualEffect>().Count());
        Assert.Equal("Bip", Playing<ModeEffect>().Single().Owner.Parent!.Name);

        looks.StopAllEffect();
        // The effect is taken again right after the stop. The end planned for its first use, 1 s
        // after the start, must not switch it off, hence the wait of 1.1 s below.
        var reused = BattlePrefabManager.Instance.GetModeEffectToOutScreen("FireBurst")!;
        battle.Steps(2);
        Assert.Equal([reused], Playing<PooledVisualEffect>());
        Assert.Empty(soldier.Owner.GetInSubtree<ParticleSystem>());
        battle.Seconds(1.1f);
        Assert.True(reused.Enabled);
    }

    [Fact]
    public void Events_end_the_units_previous_effect_but_not_reused_instances()
    {
        var (other, dust) = (battle.Soldiers(Camp.Enemy)[0].GetEffectManager()!, new AnimationEvent(0f, "", "Dust", Float: 0.2f));
        looks.onEffectLinkPos(dust);
        // The second event of the same unit ends its first effect, so only one is left running.
        looks.onEffectLinkPos(dust);
        battle.Steps(2);
        var his = Assert.Single(Playing<ActionEventsEffect>());
        battle.Seconds(0.3f);
        // The first effect lasted 0.2 s and is back in the pool by now, so the other soldier gets
        // the same instance. Stopping the first soldier's effects must leave it alone.
        other.onEffectLink(dust with { Float = 5f });
        looks.StopAllActionEventEffect();
        battle.Steps(2);
        Assert.Equal([his], Playing<ActionEventsEffect>());
    }

    [Fact]
    public void Environment_effects_last_from_their_last_refresh_and_pause()
    {
        Show(1f);
        // After 0.8 s, the second call starts the full second again. Another 0.8 s leaves 0.2 s,
        // and the pause of 50 frames, 2.5 s in all, must not use it up.
        battle.Seconds(0.8f);
        Show(1f);
        battle.Seconds(0.8f);
        Time.Scale = 0f;
        for (var i = 0; i < 50; i++)
            Game.Current.Frame(0.05);
        Time.Scale = 1f;
        soldier.Owner.Position += new Vector3(3f, 2f, 0f);
        battle.Steps(1);
        Assert.Equal(soldier.Position.ToGround(), Assert.Single(Playing<EnvironmentEffects>()).Owner.Position.ToGround());
        Show(0f);
        battle.Steps(2);
        Assert.Empty(Playing<EnvironmentEffects>());

        void Show(float seconds) =>
            looks.RefershEffect(EffectType.EEnvironmentEffects, "Updraught", seconds, soldier.Owner, soldier.Owner.Parent, nSkip: false);
    }

    [Fact]
    public void Warnings_mark_the_target_and_end_independently()
    {
        var target = battle.Soldiers(Camp.Enemy)[0];
        var skill = new BattleSequenceSkillInfo
        {
            _isShowWarnEffect = 2,
            _warnEffectName = "WarningLane",
            _warnEffectRect = 1208,
            _warnEffectTime = 1f,
        };
        looks.ShowWarning(skill, target);
        var mark = SceneObject.Find("WarningLane(Clone)")!;
        // The rectangle 1208 holds both sides in one number: 12 hundreds for the width and 08 for
        // the length.
        Assert.Equal(new Vector3(12f, 1f, 8f), mark.LocalScale);
        Assert.Equal(1f, Vector3.Dot(mark.Forward, (target.Position - soldier.Position).Normalized()), 0.01f);
        battle.Seconds(0.6f);
        looks.StopAllEarlyWarningEffect();
        Assert.False(mark.Active);
        // The first warning would have ended 0.4 s from now. The second uses the same object and
        // must still show after 0.6 s, but not after 1.2 s.
        looks.ShowWarning(skill, target);
        battle.Seconds(0.6f);
        Assert.True(mark.Active);
        battle.Seconds(0.6f);
        Assert.False(mark.Active);
    }

    [Fact]
    public void Delayed_effect_parts_follow_their_times_and_reset()
    {
        var effect = new SceneObject("effect");
        var (late, brief) = (new SceneObject("late", effect), new SceneObject("brief", effect));
        var delay = effect.Add(new EffectChildDelay
        {
            delayOpenObject = [late],
            delayOpenTime = [0.5f],
            delayCloseObject = [brief],
            delayCloseTime = [0.2f],
        });
        // The late part is hidden as soon as the component is added. After 0.3 s the brief part
        // has passed its 0.2 s, while the late one still waits for 0.5 s. Disabling shows both
        // again, ready for the next use.
        Assert.Equal((false, true), (late.Active, brief.Active));
        battle.Seconds(0.3f);
        Assert.Equal((false, false), (late.Active, brief.Active));
        delay.Enabled = false;
        Assert.Equal((true, true), (late.Active, brief.Active));
    }

    private static IEnumerable<T> Playing<T>() where T : Component =>
        Game.Current.Objects.Roots.SelectMany(root => root.GetInSubtree<T>()).Where(effect => effect.IsRunning).ToArray();
}
