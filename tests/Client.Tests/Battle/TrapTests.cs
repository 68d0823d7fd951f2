/*
 * Checks what sets off a trap, when its skill lands and when the trap goes away. Laid starts a
 * battle with one trap at (0, 0) on the player's side, and the tests then move soldiers in or out
 * of its area. DamageTimes lets the battle run on and returns when a soldier was hurt, so each
 * call continues from the state that the last one left.
 */
using GameHost;
using Xunit;

public sealed class TrapTests
{
    [Fact]
    public void Traps_trigger_for_any_camp_deliver_on_time_and_disappear()
    {
        using var battle = Laid("""
            radius = 2, skill = { delay_takehand = 0.5, delay_logic = 0.2, intervalTime = 1,
              effects = { Blast(5, { HarmByMaxHealth(1) }), Blast(5, { HarmByMaxHealth(1) }), Blast(5, { HarmByMaxHealth(1) }) } }
            """, out var trap);
        // At a distance of 4 the enemy is outside the trigger radius of 2, but inside the blast
        // radius of 5.
        var enemy = battle.Place(battle.Enemy[0], 0, 4);
        Assert.Empty(battle.DamageTimes(enemy, seconds: 2));

        var friend = battle.Place(battle.Own[0], 1, 0);
        var times = battle.DamageTimes(enemy, seconds: 4);
        // The two delays add up to 0.5 + 0.2 = 0.7 s before the first blast.
        Assert.InRange(times[0], 0.7f, 1f);
        Assert.Equal([0f, 1f, 2f], times.Select(time => MathF.Round(time - times[0], 1)));
        Assert.Equal(friend.GetAttributeManager().GetMaxHp(), friend.GetAttributeManager().GetCurHp());
        Assert.True(trap.IsDestroyed);
        Assert.Equal(enemy.CurHp - enemy.MaxHp, battle.Battle.Logic.m_BattlefieldReports.GetHarmValue(CampIds.Self));
        Assert.Empty(battle.Battle.Logic.m_AmbushManager.AmbushDic);
    }

    [Fact]
    public void Traps_without_an_area_fire_repeatedly_without_overlap()
    {
        using var battle = Laid(
            "radius = 0.5, pause = 1, skill = { intervalTime = 1.5, effects = { Blast(5, { HarmByMaxHealth(1) }) } }", out var trap);
        var enemy = battle.Place(battle.Enemy[0], 0, 0);
        Assert.Empty(battle.DamageTimes(enemy, seconds: 3));

        battle.Place(enemy, 0, 4);
        (trap.Ambush_KidObj.rect, trap.Ambush_KidObj.radius) = (-1, -1f);
        // A shot at each pause of 1 s would also land in seconds 1 and 3. The skill takes 1.5 s,
        // so the next start waits until second 2.
        Assert.Equal([0f, 2f, 4f], battle.DamageTimes(enemy, seconds: 5.5f).Select(MathF.Floor));
    }

    [Fact]
    public void Trap_rectangles_are_perpendicular_to_the_traps_facing()
    {
        using var battle = Laid("radius = 0, skill = { effects = { Blast(9, { HarmByMaxHealth(1) }) } }", out var trap);
        trap.Ambush_KidObj.rect = 1005;
        trap.Owner.EulerAngles = new(0f, 90f, 0f);

        // Both places are within the blast radius of 9, so no damage means that the trap was not
        // set off.
        Assert.Empty(battle.DamageTimes(battle.Place(battle.Enemy[0], 3, 0), seconds: 1));
        Assert.Single(battle.DamageTimes(battle.Place(battle.Enemy[0], 2, 4.5f), seconds: 1));
    }

    [Fact]
    public void Trap_projectiles_still_hit_after_the_trap_is_gone()
    {
        using var battle = Laid(
            "radius = 2, skill = { effects = " +
            "{ PiercingProjectile({ speed = 5, lifeTime = 5, sradius = 1 }, Strike { HarmByMaxHealth(1) }) } }",
            out var trap);
        trap.Owner.EulerAngles = default;
        var enemy = battle.Place(battle.Enemy[0], 0, 20);
        battle.Place(battle.Own[0], 0, 0);

        // The projectile needs 20 / 5 = 4 s to reach the enemy, and the trap is gone within 3 s.
        battle.Battle.StepUntil(() => trap.IsDestroyed, seconds: 3);
        Assert.Single(battle.DamageTimes(enemy, seconds: 6));
    }

    /// <summary>A battle with one trap of the player's side in the middle of the field.</summary>
    private static TwoTroopBattle Laid(string row, out CAmbush trap)
    {
        // The row is spliced into a Lua table, so it must be a list of fields.
        var drill = new TwoTroopBattle(
            battle: "traps = { TestTrap(Battle.Camp.Own, 0, 0) }", tables: $"TestTrap = Trap {{ id = 99, figure = 'spikes', {row} }}");
        trap = Assert.Single(drill.Battle.Logic.m_AmbushManager.AmbushDic.Values);
        return drill;
    }
}
