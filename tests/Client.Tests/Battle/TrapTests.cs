using GameHost;
using Xunit;

public sealed class TrapTests
{
    [Fact]
    public void Anybody_sets_a_trap_off_and_it_delivers_its_parts_in_time_and_is_gone()
    {
        using var drill = Laid("""
            radius = 2, skill = { delay_takehand = 0.5, delay_logic = 0.2, intervalTime = 1,
              effects = { Blast(5, { Hurt(1) }), Blast(5, { Hurt(1) }), Blast(5, { Hurt(1) }) } }
            """, out var trap);
        var enemy = drill.Place(drill.Enemy[0], 0, 4);
        Assert.Empty(drill.TimesHurt(enemy, seconds: 2));

        var friend = drill.Place(drill.Own[0], 1, 0);
        var times = drill.TimesHurt(enemy, seconds: 4);
        Assert.InRange(times[0], 0.7f, 1f);
        Assert.Equal([0f, 1f, 2f], times.Select(time => MathF.Round(time - times[0], 1)));
        Assert.Equal(friend.GetAttributeManager().GetMaxHp(), friend.GetAttributeManager().GetCurHp());
        Assert.True(trap.IsDestroyed);
        Assert.Equal(enemy.CurHp - enemy.MaxHp, drill.Battle.Logic.m_BattlefieldReports.GetHarmValue(Camps.Self));
        Assert.Empty(drill.Battle.Logic.m_AmbushManager.AmbushDic);
    }

    [Fact]
    public void A_trap_without_an_area_fires_by_itself_but_not_while_it_is_still_firing()
    {
        using var drill = Laid(
            "radius = 0.5, pause = 1, skill = { intervalTime = 1.5, effects = { Blast(5, { Hurt(1) }) } }", out var trap);
        var enemy = drill.Place(drill.Enemy[0], 0, 0);
        Assert.Empty(drill.TimesHurt(enemy, seconds: 3));

        drill.Place(enemy, 0, 4);
        (trap.Ambush_KidObj.rect, trap.Ambush_KidObj.radius) = (-1, -1f);
        Assert.Equal([0f, 2f, 4f], drill.TimesHurt(enemy, seconds: 5.5f).Select(MathF.Floor));
    }

    [Fact]
    public void A_rectangle_lies_across_the_traps_facing()
    {
        using var drill = Laid("radius = 0, skill = { effects = { Blast(9, { Hurt(1) }) } }", out var trap);
        trap.Ambush_KidObj.rect = 1005;
        trap.Owner.EulerAngles = new(0f, 90f, 0f);

        Assert.Empty(drill.TimesHurt(drill.Place(drill.Enemy[0], 3, 0), seconds: 1));
        Assert.Single(drill.TimesHurt(drill.Place(drill.Enemy[0], 2, 4.5f), seconds: 1));
    }

    [Fact]
    public void A_traps_flyer_still_strikes_when_the_trap_is_gone()
    {
        using var drill = Laid(
            "radius = 2, skill = { effects = { Flyer({ speed = 5, lifeTime = 5, sradius = 1 }, Strike { Hurt(1) }) } }", out var trap);
        trap.Owner.EulerAngles = default;
        var enemy = drill.Place(drill.Enemy[0], 0, 20);
        drill.Place(drill.Own[0], 0, 0);

        drill.Battle.StepUntil(() => trap.IsDestroyed, seconds: 3);
        Assert.Single(drill.TimesHurt(enemy, seconds: 6));
    }

    /// <summary>A drill with one trap of the own side in the middle of the field.</summary>
    private static Drill Laid(string row, out CAmbush trap)
    {
        var drill = new Drill(
            battle: "traps = { TestTrap(Battle.Camp.Own, 0, 0) }", tables: $"TestTrap = Trap {{ id = 99, figure = 'spikes', {row} }}");
        trap = Assert.Single(drill.Battle.Logic.m_AmbushManager.AmbushDic.Values);
        return drill;
    }
}
