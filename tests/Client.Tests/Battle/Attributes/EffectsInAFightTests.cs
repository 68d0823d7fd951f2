/*
 * Puts effects on soldiers in a running fight and checks what they do to attacks, skills and
 * position. Fight starts a battle in which the own corps strikes with the effects under test, and
 * FirstToBe steps it until an enemy soldier shows the wanted state. From there a test advances the
 * time and looks at that one soldier, or plays the battle to its end.
 */
using GameHost;
using Xunit;

/// <summary>Effects on soldiers that walk, choose targets and fight back.</summary>
public sealed class EffectsInAFightTests
{
    private const int Tricksters = 901;

    [Theory]
    [InlineData("Stun(3)")]
    [InlineData("Freeze(3)")]
    [InlineData("Levitate { slow = 0.1, seconds = 3, stacks = 1, harm = 1, aloft = 3, fall = 1 }")]
    public void Disabled_units_do_not_attack_and_resume_afterwards(string effects)
    {
        using var battle = Fight(effects);
        var victim = FirstToBe(battle, soldier => soldier.Unmovable());
        battle.Seconds(0.6f);
        // The wait of 0.6 s and the 2 s that follow stay within the 3 s of each effect, so the
        // count must not move between the two readings.
        var attacks = victim.m_attackCount;
        battle.Seconds(2f);
        Assert.Equal(attacks, victim.m_attackCount);

        // Blinded soldiers stop landing the strikes that would renew the effect, so the victim can
        // recover and attack again.
        battle.Soldiers(Camp.Self).ForEach(soldier => soldier.m_blind = true);
        battle.StepUntil(() => victim.m_attackCount > attacks, seconds: 20);
        Assert.InRange(victim.Position.Y, 0f, 0.2f);
    }

    [Fact]
    public void Interrupts_end_only_interruptible_skills()
    {
        using var battle = Fight("Harm(1)");
        var caster = FirstToBe(battle, soldier => soldier.iActionSkilling && soldier.GetStatusManager().isInSkilling());
        var book = caster.GetInitiativenessManager();
        var skill = book.GetSkillsMap()[book.GetSkillIDCur()];
        // The order matters: 0 must leave the skill running, so that there is still one for 1 to
        // end.
        foreach (var breakIn in (int[])[0, 1])
        {
            skill._breakIn = breakIn;
            SkillChangingEffectRules.Interrupt(caster);
            Assert.Equal(breakIn == 0, caster.iActionSkilling);
        }
    }

    [Fact]
    public void Levitation_overrides_navigation()
    {
        using var battle = Fight("Levitate { slow = 0.1, seconds = 3, stacks = 1, harm = 1, aloft = 3, fall = 1 }");
        var victim = FirstToBe(battle, soldier => soldier.Unmovable());
        battle.Seconds(1f);
        // One second in, the victim is still within its 3 s aloft. Navigation that pulled it back
        // to the ground would give a height near 0.
        Assert.InRange(victim.Position.Y, 1.9f, 2.2f);
    }

    [Fact]
    public void Battles_with_all_effect_families_finish_and_restart_clean()
    {
        using var battle = Fight("""
            Harm(200), Critical(0.3, 50), HealSender(10), Poison(10, 3), Hex(10, 2), Dishearten(5), Sting(2), SlowAttacks(20, 2),
            NotifySender(), Sometimes(0.1, KnockBack(2)), Sometimes(0.1, Pull(2, 1)), Petrify(1, 0.1), Charm(2, 0.1), Taunt(2, 0.1),
            Frighten(1, 0.1), Bind(1, 0.1), Sometimes(0.3, Interrupt()), Sometimes(0.1, Cleanse()), Sometimes(0.02, Vanish(0.5)),
            HideBar(1, 0.1), Sometimes(0.1, Gild(20, 1)), Sometimes(0.1, Shield(100, 2)), Execute(10)
            """);
        Assert.Equal(Camp.Self, battle.FightToEnd());
        var executor = battle.Logic.m_skillLogic!;
        battle.Restart();
        // Both counts must return to 0 after the restart; anything above it is an effect that the
        // old battle did not give back.
        Assert.Equal((0, 0), (executor.AttributeEffects.InUse, executor.PeriodicEffects.InUse));
    }

    /// <summary>
    /// The doubled dollar sign makes only double braces insert values, so the single braces of the
    /// Lua tables stand as they are.
    /// </summary>
    private static TestBattle Fight(string effects) => new TestBattle(own: [Tricksters], enemy: [101], tables: $$"""
        local text = { zh_cn = "诡术", en = "Tricks" }
        Corps {
          id = {{Tricksters}}, type = 1, race = 1, formation = 1, count = 24, name = text, des = text, skills = {},
          soldier = { figure = "footman", scriptName = "CFootman", hp = 5000 }, leader = { leader = 1 },
          attack = { name = text, des = text, radius = 1.2, actionName = "Attack", effects = { Strike { {{effects}} } } },
        }
        """).Fight();

    private static CUnit FirstToBe(TestBattle battle, Predicate<CUnit> state)
    {
        var enemies = battle.Soldiers(Camp.Enemy);
        battle.StepUntil(() => enemies.Exists(state), seconds: 60);
        return enemies.Find(state)!;
    }
}
