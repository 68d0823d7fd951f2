/*
 * Checks the rules of attacking, casting and interrupting that hold across unit kinds, mostly with
 * plain soldiers such as CApes and CFootman. Tests give a soldier skills whose entries carry a
 * number as mark, start them through PlayAttack, Cast or UseSkill_Unit, and let the battle run for
 * a number of steps. Dummies record which mark arrives in which step, and iActionSkilling tells
 * how long the caster stays busy. Adding a unit and casting clear the records and restart the step
 * count. The expected numbers fit a step of 0.02 s: a delay of 0.5 s takes 25 steps, and an action
 * of 1 s ends in step 51.
 */
using Engine;
using GameHost;
using Xunit;
using static UnitTestBattle;

public sealed class TemplateTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private readonly UnitTestBattle ring = new(battle);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Attack_hits_land_in_order_after_their_clip_starts()
    {
        Assert.Equal([(25, 1)], Attack(delay: 0.5f, speed: 1f, Entry(1)));
        // Double action speed halves the delay: 0.25 s are 12.5 steps, so the hit lands in step
        // 13.
        Assert.Equal([(13, 1)], Attack(delay: 0.5f, speed: 2f, Entry(1)));
        // Two entries give two rounds, in steps 2 and 4, and both rounds deliver the entries in
        // list order.
        Assert.Equal([(2, 1), (2, 2), (4, 1), (4, 2)], Attack(delay: 0f, speed: 1f, Entry(1), Entry(2)));

        (int, int)[] Attack(float delay, float speed, params BattleSkillInfo[] entries)
        {
            ring.Clear();
            var soldier = ring.AddSoldier("CApes", Skill(entries).With(attack => attack._delay_logic = delay));
            soldier.m_Speed_Action = speed;
            Assert.True(soldier.PlayAttack(ring.AddDummy(), true, -1));
            ring.Steps(1);
            Assert.True(soldier.Status.isInAction());
            // The attack occupies the soldier for about a second at either action speed; speed
            // moves the hit, not the end of the action.
            Assert.InRange(ring.FirstStepWhere(() => !soldier.Status.isInAction()), 50, 51);
            return [.. ring.Timeline];
        }
    }

    [Fact]
    public void Interrupts_cancel_one_attack_hit_only_when_forced()
    {
        var soldier = ring.AddSoldier("CApes");
        var (first, second) = (ring.AddDummy(), ring.AddDummy());
        soldier.PlayAttack(first, true, -1);
        // No step runs between the orders and the interrupts, so both hits are still pending when
        // they are interrupted. The unforced interrupt leaves the first one alone, the forced one
        // removes the second.
        soldier.BreakInCommonAttack("", isCompel: false);
        soldier.PlayAttack(second, true, -1);
        soldier.BreakInCommonAttack("", isCompel: true);
        ring.Steps(10);

        Assert.Equal([first], ring.Hits.Select(hit => hit.Target));
    }

    [Fact]
    public void Hits_do_not_carry_over_to_the_targets_next_life()
    {
        var skill = Skill(Entry(2)).With(skill => skill._delay_logic = 0.1f);
        var (soldier, target) = (ring.AddSoldier("CFootman", skills: [skill]), ring.AddDummy());
        soldier.PlayAttack(target, true, -1);
        ring.Cast(soldier, skill, target);
        // A new id stands for the next life of a reused unit. Both the attack and the skill with
        // its delay of 0.1 s were aimed at the old id and must come to nothing within the 20
        // steps.
        target.uID++;
        ring.Steps(20);
        // The battle's unit map holds the target under its old id, so the id is restored before
        // the cleanup.
        target.uID--;

        Assert.Empty(ring.Hits);
    }

    [Fact]
    public void No_shots_are_fired_at_removed_bodies()
    {
        // The delay of 3 s, or 150 steps, places the shot long after the target's death; the 200
        // steps below reach well beyond it.
        var skill = Skill(Blast(1).With(entry => entry._trajectory = (int)Trajectory.Bullet)).With(skill => skill._delay_logic = 3f);
        var shooter = ring.AddSoldier("CHackbuteer", skills: [skill]);
        var target = ring.AddDummy(z: 30f);
        // This dummy stands 28 away from the target, outside the blast radius of 8, so a hit on it
        // would reveal a shot that had been redirected.
        _ = ring.AddDummy();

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
    public void Reused_figures_keep_nothing_of_the_previous_unit(string kind)
    {
        var brief = Skill(Entry(1)).With(skill => (skill._delay_logic, skill._actionTime_1) = (0.3f, 0.3f));
        var lasting = Skill(Entry(2));
        var first = ring.AddSoldier(kind, skills: [brief],
            passives: [PassiveSkill(CreateResult(PassiveResultsType.Result_Dead_Skill, Blast(3)))]);
        var enemy = ring.AddDummy();
        // The first unit is withdrawn in the middle of its cast, with the hit and the end of the
        // action still pending 0.3 s ahead. The strike-back target and the observed enemy are left
        // set on purpose, as state that the next unit must not inherit.
        ring.Cast(first, brief, enemy);
        first.ObserveList.Add(first.m_strikeBackTarget = enemy);
        ring.Battle.Director.Withdraw_A_War(first.tID, SceneName.Battle);

        var next = ring.AddSoldier(kind, skills: [lasting]);
        ring.Cast(next, lasting, enemy);

        Assert.Same(first, next);
        // An end of action left over from the brief skill would free the unit around step 16
        // instead of 51, and a leftover hit would add mark 1 to the marks.
        Assert.Equal(51, ring.FirstStepWhere(() => !next.iActionSkilling));
        Assert.Equal([2], ring.Marks);
        Assert.Equal((null, 0, false), (next.m_strikeBackTarget, next.ObserveList.Count, next.iResurgence));
    }

    [Fact]
    public void Rejected_casts_change_nothing_and_cooldowns_are_not_logged_as_rejections()
    {
        var cooling = Skill(Entry(1)).With(skill => (skill._cdtype, skill.CD) = ((int)SkillsCDConfig.ALONE, 1000));
        var once = Skill(Entry(2)).With(skill => skill._conditionType = (int)ConditionType.DEATH_TRIGGER);
        var (soldier, target) = (ring.AddSoldier("CFootman", skills: [cooling, once]), ring.AddDummy());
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
        // A skill with the death trigger goes through although the action of the other skill still
        // runs, but a second use is refused.
        Assert.True(soldier.UseSkill_Unit(once._sid, target, -1, true, null));
        Assert.False(soldier.UseSkill_Unit(once._sid, target, -1, true, null));
        Log.Written -= Note;

        Assert.Equal([1, 2], ring.Marks);
        Assert.Equal(
            [$"Skill is playing<------------------------ use sid = {cooling._sid}", "Skill is Disenable<------------------------"],
            said.Where(text => text.StartsWith("Skill is")));

        void Note(LogEntry entry) => said.Add(entry.Text);
    }

    [Fact]
    public void Interrupts_stop_undelivered_entries()
    {
        var skill = Skill(Entry(1), Entry(2).With(entry => entry._sDelay_hithand = 0.5f), Entry(3))
            .With(skill =>
            {
                skill._delay_logic = 0.05f;
                skill._intervalTime = 0.2f;
                skill._intervalTimeList = [0f, 0f];
            });
        var (soldier, target) = (ring.AddSoldier("CApes", skills: [skill]), ring.AddDummy());

        ring.Cast(soldier, skill, target);
        Assert.Equal(51, ring.FirstStepWhere(() => !soldier.iActionSkilling));
        // The skill delay of 0.05 s brings entry 1 in step 3, and the interval of 0.2 s starts the
        // others 10 steps apart, in 13 and 23. Entry 2 then waits for its own delay of 0.5 s,
        // which costs 26 steps, and so lands after entry 3.
        Assert.Equal([(3, 1), (23, 3), (13 + 26, 2)], ring.Timeline);

        ring.Cast(soldier, skill, target);
        ring.Steps(15);
        // In step 15 entry 2 has started but not landed, and entry 3 is not due before step 23.
        // The forced interrupt therefore drops entry 3, while entry 2 still arrives.
        soldier.BreakInSkill("", isCompel: true);
        ring.Steps(50);
        Assert.Equal([1, 2], ring.Marks);
    }

    [Theory]
    [InlineData("CApes", 16)]
    [InlineData("CFrenzyOrc", 51)]
    public void Addition_skills_replace_the_hit_and_last_their_own_time_or_the_interval(string kind, int lasts)
    {
        var addition = Skill(Entry(2)).With(skill => (skill._utype, skill._actionTime_1) = ((int)SkillsType.Initiative_Addition, 0.31f));
        var soldier = ring.AddSoldier(kind, skills: [addition]);
        soldier.PlayAttack(ring.AddDummy(), true, 0);

        // The count starts at the adding of the dummy, which happens before the attack order. The
        // addition begins in step 2, so its end is expected that much later.
        Assert.Equal(2, ring.FirstStepWhere(() => soldier.iActionSkilling));
        Assert.Equal(2 + lasts, ring.FirstStepWhere(() => !soldier.iActionSkilling));
        Assert.Empty(ring.Hits);
    }

    [Fact]
    public void Morale_levels_are_cast_as_skills_without_an_action()
    {
        // The ids are set by hand because the level selects the skill by id; Register keeps an id
        // that is not 0.
        var skills = new[] { 0, 3, 23 }.Select(n => Skill(Blast(n + 1)).With(skill => skill._sid = 50020000 + n));
        var soldier = ring.AddSoldier("CApes", skills: [.. skills]);
        ring.AddDummy();

        foreach (var level in (int[])[3, -3, 0])
            soldier.UseSkill_Unit_Morale(soldier, level, 20);

        // Level 3 casts the skill numbered 3, level -3 the one numbered 23, and level 0 the one
        // numbered 0; the marks are one higher. They arrive without a step being run.
        Assert.Equal([4, 24, 1], ring.Marks);
        Assert.False(soldier.iActionSkilling);
        Assert.False(soldier.UseSkill_Unit_Morale(12345, soldier));
    }

    [Fact]
    public void Passive_lookup_finds_the_last_passive_and_its_matching_results()
    {
        // The last passive has no matching result, so the lookup must fall back to the second one.
        // Value 1 in the first passive must not turn up in any mode.
        var soldier = ring.AddSoldier("CApes", passives: [PassiveSkill(Dead(1)), PassiveSkill(Dead(2), Dead(3)), PassiveSkill(Other())]);
        var shifted = ring.AddSoldier("CApes", passives: [PassiveSkill(Other(), Dead(4))]);
        var aligned = ring.AddSoldier("CApes", passives: [PassiveSkill(Dead(5), Dead(6))]);

        Assert.Equal([2], Found(soldier, PassiveResultSelectionMode.First));
        Assert.Equal([3], Found(soldier, PassiveResultSelectionMode.Last));
        Assert.Equal([2, 3], Found(soldier, PassiveResultSelectionMode.Every));
        // By position, a match that follows a result of another type is not found, whereas a
        // passive made up of matches gives both of its results.
        Assert.Equal([], Found(shifted, PassiveResultSelectionMode.ByPosition));
        Assert.Equal([5, 6], Found(aligned, PassiveResultSelectionMode.ByPosition));

        static PassiveResults Dead(int value) => CreateResult(PassiveResultsType.Result_Dead_Skill).With(result => result._value = value);
        static PassiveResults Other() => CreateResult(PassiveResultsType.Nothing);
        static List<int> Found(SoldierBase unit, PassiveResultSelectionMode mode)
        {
            List<int> values = [];
            foreach (var result in unit.FindPassive(PassiveResultsType.Result_Dead_Skill, mode))
                values.Add(result._value);
            return values;
        }
    }

    [Fact]
    public void Sudden_strikes_hit_touched_units_and_the_end_point()
    {
        var strike = Skill(Entry(1, Trajectory.Link, FollowUp(2, UidExtType.UidExtType_End), FollowUp(3, UidExtType.UidExtType_Normal)))
            .With(skill =>
            {
                skill._moveType = (int)MoveType.SuddenStrike;
                skill._intervalTime = 0.5f;
                skill._actionName = "Skill_1";
            });
        var (lion, enemy) = (ring.AddSoldier("CMagicLion", skills: [strike]), ring.AddDummy());
        ring.Cast(lion, strike, enemy);

        // The test reports the touch and the end of the strike itself, right after the cast and
        // thus in step 0.
        lion.SuddenStrikeCallbackSuccess(strike._sid, enemy, enemy.Position, -1, true);
        lion.SuddenStrikeCallbackEnd(strike._sid, lion, lion.Position, -1, true);

        Assert.Equal("Skill_1_End", lion.Status.GetActionName());
        // Reaching the end point finishes the action in the next step instead of after its full
        // second.
        Assert.Equal(1, ring.FirstStepWhere(() => !lion.iActionSkilling));
        ring.Steps(30);
        // The end point is hit at once. The follow-up on the touched enemy comes after the
        // interval of 0.5 s, in step 26, and so arrives although the action is long over.
        Assert.Equal([(0, 2), (26, 3)], ring.Timeline);
        Assert.False(lion.SuddenStrikeCallbackEnd(12345, lion, lion.Position, -1, true));
    }
}
