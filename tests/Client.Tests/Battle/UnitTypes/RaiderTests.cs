using Engine;
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static Sparring;

public sealed class RaiderTests(SharedBattle battle) : IClassFixture<SharedBattle>, IDisposable
{
    private const Identifiers Dusk = Identifiers.GhostStrengthen;

    private readonly Sparring ring = new(battle);

    public void Dispose() => ring.Dispose();

    /// <summary>The steps count from the one before his death is noticed.</summary>
    [Theory]
    [InlineData("CMedusa", new[] { 7 }, 27)]
    [InlineData("CHarpy", new[] { 7 }, 27)]
    [InlineData("CPegasusKnight", new[] { 51 }, 60)]
    [InlineData("CDragonKnight", new[] { 102 }, 115)]
    [InlineData("CNocturne", new[] { 1, 1, 1 }, 1)]
    [InlineData("CUnicorn", new int[0], 0)]
    public void A_death_is_answered_once_and_after_a_wave_the_body_just_goes(string kind, int[] casts, int gone)
    {
        var soldier = Put();
        ring.Afflict(soldier, soldier, SAttribute.Nothing, Dusk, 99f, layers: 3);
        ring.Begin();
        Kill(soldier);
        Assert.Equal(gone, ring.When(soldier.UnitIsDestroy));
        Assert.Equal(kind != "CPegasusKnight", soldier.Owner.Active);
        ring.Steps(150);
        Assert.Equal(casts, ring.Hits.Select(hit => hit.Step));

        ring.Clear();
        var survivor = Put();
        survivor.ReSetData();
        Kill(survivor);
        Assert.True(survivor.Owner.Active && survivor.UnitIsDestroy());

        UnitType Put()
        {
            ring.Dummy();
            var byLayers = Result(Result_Dead_Skill_By_Buff_Layers, Blast(1)).With(result => result._needIdentifiers = (int)Dusk);
            var rider = Result(Result_Resurgence_DragonKnight, Entry(9));
            var all = PassiveSkill(Result(Result_Dead_Skill, Blast(1)), byLayers, rider, Result(Result_Skill_IMPACT, Blast(1)));
            return ring.Put(kind, passives: [all]);
        }
    }

    [Fact]
    public void The_unicorn_answers_a_dodge_once_in_a_cooldown_and_at_once_in_a_new_wave()
    {
        var answer = Result(Result_ADD_UseSkill_With_Dodge, Blast(1)).With(result => result._pskillCD = 1f);
        var unicorn = ring.Put("CUnicorn", passives: [PassiveSkill(answer)]);
        ring.Dummy();

        foreach (var steps in (int[])[5, 0, 40, 20])
        {
            ring.Steps(steps);
            unicorn.DodgeCallback();
        }
        unicorn.ReSetData();
        unicorn.DodgeCallback();

        Assert.Equal([5, 65, 65], ring.Hits.Select(hit => hit.Step));
    }

    [Theory]
    [InlineData(DesType.Opposite_Troop_Unit_Require_LittleArmor, 1)]
    [InlineData(DesType.Enemy, 0)]
    public void The_dragon_knight_sweeps_each_enemy_beside_him_once_in_an_assault_on_the_lightly_armoured(DesType aim, int sweeps)
    {
        var skill = Skill(Entry(0, Trajectory.Common, Entry(1).With(entry => entry._uidExtType = (int)UidExtType.UidExtType_Useing)))
            .With(skill => (skill._moveType, skill._destinationType) = ((int)MoveType.Skill_Assault, (int)aim));
        var knight = ring.Put("CDragonKnight", skills: [skill]);
        var (near, far, _) = (ring.Dummy(z: 1.2f), ring.Dummy(z: 4f), ring.Dummy(z: -1.2f, camp: Camp.Self));
        ring.Cast(knight, skill, far);

        for (var assault = 1; assault <= 2; assault++)
        {
            knight.m_assault = true;
            ring.Steps(20);
            Assert.Equal(Enumerable.Repeat(near, assault * sweeps), ring.Hits.Select(hit => hit.Target));
            knight.UseSkill_Unit_Callback(skill._sid, far, far.Position, -1, false);
        }
    }

    [Fact]
    public void The_clips_of_a_wyrm_show_its_trails_and_its_glow_ends_in_the_colours_of_its_own_side()
    {
        ring.Battle.Leave();
        ring.Battle.Load("{ own = { 101 }, enemy = { 306 } }");
        ring.Battle.Fight();
        var knight = (CDragonKnight)ring.Battle.Soldiers(Camp.Enemy).First();
        var (trails, figure) = (knight.Owner.GetBelow<Trail>().ToArray(), knight.Owner.Get<ModelRenderer>()!);
        var own = Colour();
        Assert.Equal([false, false], trails.Select(trail => trail.Enabled));

        ring.Battle.StepUntil(() => trails.All(trail => trail.Enabled));
        Assert.NotEqual(own, Colour());

        ring.Battle.StepUntil(() => !knight.Status.isInSkilling() && !knight.Status.IsSkillEndAction());
        ring.Steps(1);
        Assert.Equal(own, Colour());
        ring.Battle.StepUntil(() => !trails[0].Enabled);

        Color Colour() => figure.SharedMaterials[0].GetColor("_TeamColor");
    }

    [Fact]
    public void The_pegasus_knight_answers_only_the_first_wound_of_the_named_skill()
    {
        var answer = Result(Result_SkllDamageCallback, Blast(1)).With(result => result._conditionSid = 7);
        var (knight, enemy) = (ring.Put("CPegasusKnight", passives: [PassiveSkill(answer)]), ring.Dummy());

        Assert.Equal([0, 1, 0], new[] { 8, 7, 7 }.Select(sid => ring.MarksOf(() => knight.UpdateHarmCallback(enemy, sid)).Length));
    }

    [Fact]
    public void The_scorpion_answers_each_sting_from_the_first_and_each_that_a_victim_dies_with_near_him()
    {
        var carrion = Result(Result_Add_Attribute_By_Unit_Dead, Blast(2)).With(result => result._radius = 5f);
        var scorpion = ring.Put("CScorpionKing", passives: [PassiveSkill(Result(Result_Observe_UpdateAttribute, Blast(1)), carrion)]);
        var (victim, unstung) = (ring.Victim(), ring.Dummy(z: 6f));

        ring.Afflict(scorpion, victim, SAttribute.ScorpionKing_Poisoning, Identifiers.Poisoning, 1f, layers: 3);
        ring.Afflict(scorpion, victim, SAttribute.Nothing, Dusk, 1f);
        Assert.Equal([1, 1, 1], ring.Marks);

        Assert.Equal([2, 2, 2], Death(victim, victim));
        Assert.Empty(Death(victim, unstung));
        Assert.Empty(Death(unstung, victim));
        ring.Steps(60);
        Assert.Empty(ring.Hits);

        int[] Death(CUnit who, CUnit where) => ring.MarksOf(() => scorpion.UnitDeadCallback(who, Camps.Enemy, 0, where.Position));
    }

    [Fact]
    public void The_last_pass_of_the_scorpion_has_follow_ups_of_its_own()
    {
        var skill = Skill(
            Entry(0, Trajectory.Common, FollowUp(1, UidExtType.UidExtType_End), FollowUp(2, UidExtType.UidExtType_SuddenStrikeLast)));
        var (scorpion, enemy) = (ring.Put("CScorpionKing", skills: [skill]), ring.Dummy());

        Assert.Equal([1], ring.MarksOf(() => scorpion.SuddenStrikeCallbackSuccess(skill._sid, enemy, enemy.Position, -1, true)));
        Assert.Equal([2], ring.MarksOf(() => scorpion.SuddenStrikeCallbackLast(skill._sid, enemy, enemy.Position, -1, true)));
    }

    [Fact]
    public void The_harpy_may_strike_back_at_who_is_in_reach_and_does_so_at_her_latest_living_attacker()
    {
        var skill = Skill(Entry(1)).With(skill =>
            (skill._conditionType, skill._strikeBackPercent, skill._radius) = ((int)ConditionType.STRIKE_BACK, 99, 3f));
        var harpy = ring.Put("CHarpy", skills: [skill]);
        var (near, far) = (ring.Dummy(z: 3.9f), ring.Dummy(z: -4.1f));

        harpy.UpdateHiterCallback(far, WarriorType.Long_Distance_Warrior, 0);
        Assert.Null(harpy.m_strikeBackTarget);
        harpy.UpdateHiterCallback(near, WarriorType.Long_Distance_Warrior, 0);
        Assert.Same(near, harpy.m_strikeBackTarget);

        harpy.UnderAttackCallback(far);
        Assert.Same(far, StruckWhenAimingAt(near));
        Kill(far);
        Assert.Same(near, StruckWhenAimingAt(near));

        CUnit StruckWhenAimingAt(CUnit target)
        {
            ring.When(() => !harpy.iActionSkilling);
            ring.Cast(harpy, skill, target);
            return Assert.Single(ring.Hits).Target;
        }
    }

    [Fact]
    public void The_tiger_stacks_every_third_kill_up_to_his_limit_until_he_is_cleaned()
    {
        var hunger = Result(Result_ADD_Attribute_By_Kill_Count)
            .With(result => (result._value_c, result._percent_c, result._struckDownCount, result._maxLayers) = (10, 0.05f, 3, 2));
        var (tiger, victim) = (ring.Put("CTiger", passives: [PassiveSkill(hunger)], change: info => info._atk = 250), ring.Dummy());

        Assert.Equal([0, 0, 22, 22, 22, 44, 44, 44, 44], Enumerable.Range(0, 9).Select(_ => BonusAfter(() => CreditKill(tiger, victim))));
        Assert.Equal(0, BonusAfter(tiger.CleanAllAttribute));

        int BonusAfter(Action deed)
        {
            deed();
            return tiger.AtkExt;
        }
    }

    [Fact]
    public void A_kill_of_the_nocturne_counts_twice_and_a_second_cut_follows_his_blows_only_while_he_is_marked()
    {
        var harvest = Result(Result_Add_Attribute_By_Unit_Dead, Blast(3))
            .With(result => (result._struckDownCount, result._radius) = (1, 5f));
        var cut = PassiveSkill(Result(Result_ADD_UID, Entry(2)).With(result => result._needIdentifiers = (int)Dusk))
            .With(passive => passive._psid = 19_000_900);
        var attack = Skill(Entry(1)).With(attack => attack._battlePassivenessVec = [cut._psid]);
        var nocturne = ring.Put("CNocturne", attack, passives: [PassiveSkill(harvest), cut]);
        var (near, far) = (ring.Dummy(), ring.Dummy(z: 20f));

        Assert.Equal([3, 3], Slay(near));
        Assert.Empty(Slay(far));
        Assert.Equal([1], Blow());
        ring.Afflict(nocturne, nocturne, SAttribute.Nothing, Dusk, 99f);
        Assert.Equal([1, 2], Blow());

        int[] Slay(CUnit victim) => ring.MarksOf(() =>
        {
            CreditKill(nocturne, victim);
            nocturne.UnitDeadCallback(victim, Camps.Enemy, 0, victim.Position);
        });

        int[] Blow() => ring.MarksOf(() =>
        {
            nocturne.PlayAttack(near, true, -1);
            ring.Steps(5);
        });
    }

    [Theory]
    [InlineData(0, new[] { 1 })]
    [InlineData(2, new[] { 1, 2, 2 })]
    [InlineData(9, new[] { 1, 2, 2, 2 })]
    public void The_lightning_of_the_griffin_leaps_from_link_to_link_with_its_follow_ups(int leaps, int[] marks)
    {
        var skill = Skill(Entry(1, Trajectory.Link, Entry(2))
            .With(entry => (entry.Acount, entry._radius, entry._sDelay_takeHand, entry._sDelay_hithand) = (leaps, 3f, 0.1f, 1f)));
        var griffin = ring.Put("CGriffin", skills: [skill]);
        var row = new[] { 2f, 5f, 8f, 11f, 20f }.Select(z => ring.Dummy(z: z)).ToArray();
        ring.Dummy(x: 1f, camp: Camp.Self);

        ring.Cast(griffin, skill, row[0]);
        ring.Steps(60);

        Assert.Equal(marks.Select((mark, i) => (6, mark, row[i])), ring.Hits);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(0, 0)]
    public void Every_kill_of_the_griffin_casts_a_passive_that_counts_kills_at_all(int count, int casts)
    {
        var thrill = Result(Result_ADD_ATK_SPEED, Blast(1)).With(result => result._struckDownCount = count);
        var (griffin, victim) = (ring.Put("CGriffin", passives: [PassiveSkill(thrill)]), ring.Dummy());

        Assert.Equal(casts, ring.MarksOf(() => CreditKill(griffin, victim)).Length);
    }
}
