/*
 * Runs battles with the game's own corps and skill tables instead of hand-made soldiers. The long
 * test sends every corps through two waves, a restart and a second battle; the others wait for one
 * effect in a battle of chosen corps, or compare table rows. The waits have time limits and end as
 * soon as their condition holds, so they do not depend on an exact step.
 */
using GameHost;
using Xunit;

/// <summary>A short version of the balance benchmark.</summary>
public sealed class EveryCorpsTests
{
    private const int CorpsPerArmy = 6;

    /// <summary>Both armies are equal, so that the second wave and the second battle reuse pooled soldiers.</summary>
    [Fact]
    public void Every_corps_fights_two_waves_and_a_second_battle()
    {
        using var game = new TestBattle(battle: null);
        var corps = game.KeysOf("CorpsRows");
        // Rounds up, so that 13 corps make 3 armies and none is left out.
        var armies = (corps.Length + CorpsPerArmy - 1) / CorpsPerArmy;
        for (var i = 0; i < armies; i++)
        {
            // Deals the corps out in turn, which keeps an army at CorpsPerArmy or fewer.
            var army = TestBattle.Army([.. corps.Where((_, n) => n % armies == i)]);
            game.Load($"{{ own = {{ {army} }}, waves = {{ {{ {army}, strength = 0.3 }}, {{ {army}, strength = 0.5 }} }}, seconds = 0 }}");
            // Reports the transition display as finished at once, so that the second wave can
            // start.
            game.Run("Battle.Director():SetBattleTransitionEvent(function() Battle.Director():SetTraUIShowFinish(true) end)");
            // A default result means that the fight stopped without a final outcome because
            // another wave follows.
            Assert.True(game.Fight().FightToEnd() == default, $"No second wave for {army}");
            // First waits for the change of waves to begin, then for it to be complete; the
            // finished first wave would otherwise be fought again.
            game.StepUntil(() => !game.Director.IsLoaded || !game.Logic.IsOverFight);
            game.Await(() => game.Director.IsLoaded && !game.Logic.IsOverFight);
            Assert.Equal(2, game.Director.GetCurBattleIndex());
            Assert.NotEqual(default, game.Fight().FightToEnd());

            game.Restart();
            Assert.True(game.Fight(seed: 2).FightToEnd() == default, $"No second wave in the second battle of {army}");
            game.Leave();
        }
    }

    /// <summary>Sweep hits need the assault state. The movement does not set it, so the skill must set it for its caster.</summary>
    [Fact]
    public void Cinder_wyrms_count_as_assaulting_until_they_arrive()
    {
        using var game = new TestBattle(own: [306], enemy: [401]).Fight();
        var wyrm = game.Soldiers(Camp.Self)[0];
        game.StepUntil(() => wyrm.m_assault, seconds: 10f);
        game.StepUntil(() => wyrm.GetStatusManager().IsSkillEndAction(), seconds: 5f);
        game.Steps(5);
        Assert.False(wyrm.m_assault);
    }

    [Fact]
    public void Clan_dance_speeds_up_every_member()
    {
        using var game = new TestBattle(own: [202], enemy: [201]).Fight();
        var clan = game.Soldiers(Camp.Self);
        game.StepUntil(() => clan.Exists(IsQuicker), seconds: 60f);
        game.Seconds(0.5f);
        // Up to two members may lack the bonus half a second after the first has it.
        Assert.InRange(clan.Count(IsQuicker), clan.Count - 2, clan.Count);

        static bool IsQuicker(CUnit dancer) => dancer.GetInitiativenessManager().GetCommonAtkExtOffset() > 0;
    }

    [Theory]
    [InlineData(307)]
    [InlineData(403)]
    [InlineData(407)]
    public void Hag_curse_weakens_units_poisoned_by_others(int poisoner)
    {
        // Clears the after-effects and attributes of one skill unit, so that the curse has to
        // build on the other corps.
        const string WithoutTheirOwn = """
            for _, unit in ipairs(SkillsConfig) do
              if unit.uid == 105060011 then unit.sequelaes, unit.toAttributes = {}, {} end
            end
            """;
        using var game = new TestBattle(own: [506, poisoner], enemy: [201], WithoutTheirOwn).Fight();
        game.StepUntil(() => game.Soldiers(Camp.Enemy).Exists(IsSoftened), seconds: 60f);

        static bool IsSoftened(CUnit enemy) => enemy.IsHaveAttributeType((int)Identifiers.Curse_DecDef_Status);
    }

    [Fact]
    public void Every_unit_type_has_its_own_figure()
    {
        using var game = new TestBattle(battle: null);
        var kindsByFigure = game.KeysOf("CorpsRows")
            .ToLookup(id => game.Evaluate($"CorpsRows[{id}].soldier.figure"), id => game.Evaluate($"CorpsRows[{id}].soldier.scriptName"));
        // Several corps may share a figure, but only if they use the same script.
        Assert.All(kindsByFigure, kinds => Assert.Single(kinds.Distinct()));
    }
}
