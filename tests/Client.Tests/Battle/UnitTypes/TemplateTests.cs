using Engine;
using GameHost;
using Xunit;
using static Sparring;

public sealed class TemplateTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private readonly Sparring ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Hits_of_an_attack_land_in_turn_after_their_clip_has_begun()
    {
        Assert.Equal([(25, 1)], Attack(delay: 0.5f, speed: 1f, Entry(1)));
        Assert.Equal([(13, 1)], Attack(delay: 0.5f, speed: 2f, Entry(1)));
        Assert.Equal([(2, 1), (2, 2), (4, 1), (4, 2)], Attack(delay: 0f, speed: 1f, Entry(1), Entry(2)));

        (int, int)[] Attack(float delay, float speed, params BattleSkillInfo[] entries)
        {
            ring.Clear();
            var soldier = ring.Put("CApes", Skill(entries).With(attack => attack._delay_logic = delay));
            soldier.m_Speed_Action = speed;
            Assert.True(soldier.PlayAttack(ring.Dummy(), true, -1));
            ring.Steps(1);
            Assert.True(soldier.Status.isInAction());
            Assert.InRange(ring.When(() => !soldier.Status.isInAction()), 50, 51);
            return [.. ring.Timeline];
        }
    }

    [Fact]
    public void A_break_in_takes_one_hit_of_an_attack_and_only_when_compelled()
    {
        var soldier = ring.Put("CApes");
        var (first, second) = (ring.Dummy(), ring.Dummy());
        soldier.PlayAttack(first, true, -1);
        soldier.BreakInCommonAttack("", isCompel: false);
        soldier.PlayAttack(second, true, -1);
        soldier.BreakInCommonAttack("", isCompel: true);
        ring.Steps(10);

        Assert.Equal([first], ring.Hits.Select(hit => hit.Target));
    }

    [Fact]
    public void A_hit_does_not_reach_the_next_life_of_its_target()
    {
        var skill = Skill(Entry(2)).With(skill => skill._delay_logic = 0.1f);
        var (soldier, target) = (ring.Put("CFootman", skills: [skill]), ring.Dummy());
        soldier.PlayAttack(target, true, -1);
        ring.Cast(soldier, skill, target);
        target.uID++;
        ring.Steps(20);
        target.uID--;

        Assert.Empty(ring.Hits);
    }

    [Fact]
    public void No_shot_is_sent_after_a_body_that_has_been_taken_away()
    {
        var skill = Skill(Blast(1).With(entry => entry._trajectory = (int)Trajectory.Bullet)).With(skill => skill._delay_logic = 3f);
        var (shooter, target, _) = (ring.Put("CHackbuteer", skills: [skill]), ring.Dummy(z: 30f), ring.Dummy());

        ring.Cast(shooter, skill, target);
        Kill(target);
        ring.Steps(200);

        Assert.Empty(ring.Hits);
    }

    [Theory]
    [InlineData("CLizardShooter")]
    [InlineData("CHellfire")]
    [InlineData("CAnubis")]
    [InlineData("CDwarf")]
    public void Nothing_of_a_soldier_reaches_the_next_one_on_his_figure(string kind)
    {
        var brief = Skill(Entry(1)).With(skill => (skill._delay_logic, skill._actionTime_1) = (0.3f, 0.3f));
        var lasting = Skill(Entry(2));
        var first = ring.Put(kind, skills: [brief], passives: [PassiveSkill(Result(PassiveResultsType.Result_Dead_Skill, Blast(3)))]);
        var enemy = ring.Dummy();
        ring.Cast(first, brief, enemy);
        first.ObserveList.Add(first.m_strikeBackTarget = enemy);
        ring.Battle.Director.Withdraw_A_War(first.tID, SceneName.Battle);

        var next = ring.Put(kind, skills: [lasting]);
        ring.Cast(next, lasting, enemy);

        Assert.Same(first, next);
        Assert.Equal(51, ring.When(() => !next.iActionSkilling));
        Assert.Equal([2], ring.Marks);
        Assert.Equal((null, 0, false), (next.m_strikeBackTarget, next.ObserveList.Count, next.iResurgence));
    }

    [Fact]
    public void A_refused_cast_changes_nothing_and_one_on_cooldown_is_not_refused()
    {
        var cooling = Skill(Entry(1)).With(skill => (skill._cdtype, skill.CD) = ((int)SkillsCDConfig.ALONE, 1000));
        var once = Skill(Entry(2)).With(skill => skill._conditionType = (int)ConditionType.DEATH_TRIGGER);
        var (soldier, target) = (ring.Put("CFootman", skills: [cooling, once]), ring.Dummy());
        List<string> said = [];
        Log.Written += Note;

        Assert.True(ring.Cast(soldier, cooling, target));
        Assert.False(soldier.UseSkill_Unit(12345, target, -1, true, null));
        ring.Steps(50);
        Assert.False(soldier.UseSkill_Unit(cooling._sid, null, -1, true, null));
        Assert.Equal((false, 0), (soldier.iActionSkilling, ring.Hits.Count));

        Assert.True(ring.Cast(soldier, cooling, target));
        Assert.Equal(1000, soldier.Get_Unit_CD_Time_Cur(cooling._sid));
        Assert.False(soldier.PlayAttack(target, true, -1));
        Assert.False(soldier.UseSkill_Unit(cooling._sid, target, -1, true, null));
        Assert.True(soldier.UseSkill_Unit(once._sid, target, -1, true, null));
        Assert.False(soldier.UseSkill_Unit(once._sid, target, -1, true, null));
        Log.Written -= Note;

        Assert.Equal([1, 2], ring.Marks);
        Assert.Equal(
            [$"Skill is playing<------------------------ use sid = {cooling._sid}", "Skill is Disenable<------------------------"],
            said.Where(text => text.StartsWith("Skill is")));

        void Note(LogLine line) => said.Add(line.Text);
    }

    [Fact]
    public void A_break_in_stops_the_entries_that_are_not_on_their_way_yet()
    {
        var skill = Skill(Entry(1), Entry(2).With(entry => entry._sDelay_hithand = 0.5f), Entry(3))
            .With(skill => (skill._delay_logic, skill._intervalTime, skill._intervalTimeList) = (0.05f, 0.2f, [0f, 0f]));
        var (soldier, target) = (ring.Put("CApes", skills: [skill]), ring.Dummy());

        ring.Cast(soldier, skill, target);
        Assert.Equal(51, ring.When(() => !soldier.iActionSkilling));
        Assert.Equal([(3, 1), (23, 3), (13 + 26, 2)], ring.Timeline);

        ring.Cast(soldier, skill, target);
        ring.Steps(15);
        soldier.BreakInSkill("", isCompel: true);
        ring.Steps(50);
        Assert.Equal([1, 2], ring.Marks);
    }

    [Theory]
    [InlineData("CApes", 16)]
    [InlineData("CFrenzyOrc", 51)]
    public void An_addition_takes_the_place_of_the_hit_and_lasts_its_own_time_or_the_attack_interval(string kind, int lasts)
    {
        var addition = Skill(Entry(2)).With(skill => (skill._utype, skill._actionTime_1) = ((int)SkillsType.Initiative_Addition, 0.31f));
        var soldier = ring.Put(kind, skills: [addition]);
        soldier.PlayAttack(ring.Dummy(), true, 0);

        Assert.Equal(2, ring.When(() => soldier.iActionSkilling));
        Assert.Equal(2 + lasts, ring.When(() => !soldier.iActionSkilling));
        Assert.Empty(ring.Hits);
    }

    [Fact]
    public void A_level_of_morale_is_cast_as_its_skill_without_an_action()
    {
        var skills = new[] { 0, 3, 23 }.Select(n => Skill(Blast(n + 1)).With(skill => skill._sid = 50020000 + n));
        var soldier = ring.Put("CApes", skills: [.. skills]);
        ring.Dummy();

        foreach (var level in (int[])[3, -3, 0])
            soldier.UseSkill_Unit_Morale(soldier, level, 20);

        Assert.Equal([4, 24, 1], ring.Marks);
        Assert.False(soldier.iActionSkilling);
        Assert.False(soldier.UseSkill_Unit_Morale(12345, soldier));
    }

    [Fact]
    public void Of_several_passives_the_last_is_found_and_in_it_the_results_that_the_match_asks_for()
    {
        var soldier = ring.Put("CApes", passives: [PassiveSkill(Dead(1)), PassiveSkill(Dead(2), Dead(3)), PassiveSkill(Other())]);
        var shifted = ring.Put("CApes", passives: [PassiveSkill(Other(), Dead(4))]);
        var aligned = ring.Put("CApes", passives: [PassiveSkill(Dead(5), Dead(6))]);

        Assert.Equal([2], Found(soldier, PassiveMatch.First));
        Assert.Equal([3], Found(soldier, PassiveMatch.Last));
        Assert.Equal([2, 3], Found(soldier, PassiveMatch.Every));
        Assert.Equal([], Found(shifted, PassiveMatch.ByPosition));
        Assert.Equal([5, 6], Found(aligned, PassiveMatch.ByPosition));

        static PassiveResults Dead(int value) => Result(PassiveResultsType.Result_Dead_Skill).With(result => result._value = value);
        static PassiveResults Other() => Result(PassiveResultsType.Nothing);
        static List<int> Found(UnitType unit, PassiveMatch match)
        {
            List<int> values = [];
            foreach (var result in unit.FindPassive(PassiveResultsType.Result_Dead_Skill, match))
                values.Add(result._value);
            return values;
        }
    }

    [Fact]
    public void A_sudden_strike_hits_whom_it_touches_and_where_it_ends()
    {
        var strike = Skill(Entry(1, Trajectory.Link, FollowUp(2, UidExtType.UidExtType_End), FollowUp(3, UidExtType.UidExtType_Normal)))
            .With(skill => (skill._moveType, skill._intervalTime, skill._actionName) = ((int)MoveType.SuddenStrike, 0.5f, "Skill_1"));
        var (lion, enemy) = (ring.Put("CMagicLion", skills: [strike]), ring.Dummy());
        ring.Cast(lion, strike, enemy);

        lion.SuddenStrikeCallbackSuccess(strike._sid, enemy, enemy.Position, -1, true);
        lion.SuddenStrikeCallbackEnd(strike._sid, lion, lion.Position, -1, true);

        Assert.Equal("Skill_1_End", lion.Status.GetActionName());
        Assert.Equal(1, ring.When(() => !lion.iActionSkilling));
        ring.Steps(30);
        Assert.Equal([(0, 2), (26, 3)], ring.Timeline);
        Assert.False(lion.SuddenStrikeCallbackEnd(12345, lion, lion.Position, -1, true));
    }
}
