/*
 * Finds out by experiment how each kind of soldier handles skills, and compares the result with a
 * table of flags. Each trial puts a soldier of the kind into a cleared battle, casts one special
 * skill or calls one hook, and turns the time and mark of the hits into a flag, or Plain if there
 * is nothing special. The flags of all trials together must equal the kind's row exactly, so a
 * missing flag fails as well as a surplus one. Further tests compare the table with the classes
 * and call some hooks directly.
 */
using GameHost;
using Xunit;
using static KindTableTests.Trait;
using static UnitTestBattle;

/// <summary>Runs the same tests for every kind of soldier. Its row lists how it differs from a soldier that only fights in melee.</summary>
public sealed class KindTableTests
{
    /// <summary>
    /// A delay of 0.5 seconds is 25 steps, and its effect comes in the step after it; the other two
    /// follow the same rule.
    /// </summary>
    private const int HalfSecond = 26, Second = 51, SecondAndAHalf = 76;

    [Flags]
    public enum Trait
    {
        /// <summary>
        /// Attacks in melee. Of its skills, a bullet entry delivers nothing, a summon skill delivers its entries, and an addition the
        /// chosen entry. Entries come at their listed times, hit a target that has died, and are cancelled when the caster dies. Casts end
        /// by time, whatever their movement, and a cast without a clip does not end.
        /// </summary>
        Plain = 0,
        ShootsAttacks = 1 << 0,
        ShootsBullets = 1 << 1,
        AdditionOfAll = 1 << 2,
        AdditionOfNone = 1 << 3,
        SparesDeadTarget = 1 << 4,
        HitsAfterDeath = 1 << 5,
        FreeWithoutClip = 1 << 6,
        /// <summary>
        /// Spaces the entries by the skill's fixed interval and does not read its list of times.
        /// </summary>
        IgnoresListedTimes = 1 << 7,
        /// <summary>
        /// A summon skill puts an object into the battle.
        /// </summary>
        PlacesSummons = 1 << 8,
        IgnoresFlyers = 1 << 9,
        Heals = 1 << 10,

        /// <summary>The cast lasts until the movement reports its end.</summary>
        AwaitsJump = 1 << 11,
        AwaitsAssault = 1 << 12,

        /// <summary>The landing has a clip, follow-ups and a recovery time.</summary>
        LandsJump = 1 << 13,
        LandsAssault = 1 << 14,
    }

    /// <summary>
    /// Sets can only be added to, so a kind that lacks one of these flags, such as CElvesQueen, has
    /// to list its own.
    /// </summary>
    private const Trait Caster = ShootsAttacks | ShootsBullets | HitsAfterDeath | PlacesSummons;
    private const Trait Beast = AdditionOfNone | SparesDeadTarget | IgnoresFlyers | AwaitsJump;
    private const Trait Colossus = ShootsBullets | AdditionOfAll | HitsAfterDeath | PlacesSummons;

    /// <summary>
    /// The keys are class names. They are used to create the soldiers and are compared with the
    /// real types, so renaming a class means renaming its row.
    /// </summary>
    private static readonly Dictionary<string, Trait> Kinds = new()
    {
        // Without an army kind
        ["CApes"] = Beast,
        ["CPyroar"] = Beast,
        ["CWolfKing"] = Beast,
        ["CFrenzyOrc"] = Beast | LandsJump,
        ["CMagicLion"] = Beast | LandsJump,
        ["CKomodo"] = IgnoresFlyers | LandsAssault,
        ["CFootman"] = FreeWithoutClip | Heals,
        ["CSpirit"] = IgnoresListedTimes | IgnoresFlyers | Heals,
        ["CBalckDragon"] = Heals | AwaitsAssault,
        ["CRagnaros"] = Colossus | ShootsAttacks,
        ["CSoulKing"] = Colossus,
        ["Cyclops"] = ShootsAttacks | ShootsBullets,

        // Shooters
        ["CHackbuteer"] = ShootsAttacks | ShootsBullets,
        ["CCentaurShooter"] = ShootsAttacks | ShootsBullets,
        ["CThreeEyeDemon"] = ShootsAttacks | ShootsBullets,
        ["CElvenArcher"] = ShootsAttacks | ShootsBullets,
        ["CLizardShooter"] = ShootsAttacks | ShootsBullets,
        ["CMedusa"] = ShootsAttacks | ShootsBullets,
        ["CRaccoon"] = ShootsAttacks | ShootsBullets,
        ["CRanger"] = ShootsAttacks | ShootsBullets,
        ["CTroll"] = ShootsAttacks | ShootsBullets | HitsAfterDeath | PlacesSummons,

        // Raiders
        ["CUnicorn"] = IgnoresListedTimes | Heals | LandsAssault,
        ["CDragonKnight"] = IgnoresListedTimes | IgnoresFlyers | Heals | AwaitsAssault | LandsAssault,
        ["CPegasusKnight"] = IgnoresListedTimes | IgnoresFlyers | AwaitsAssault,
        ["CScorpionKing"] = ShootsBullets | PlacesSummons | LandsAssault,
        ["CHarpy"] = ShootsBullets | AdditionOfAll | Heals | AwaitsJump | LandsJump,
        ["CTiger"] = AdditionOfAll | SparesDeadTarget | IgnoresFlyers | AwaitsJump | LandsJump,
        ["CNocturne"] = PlacesSummons | AwaitsJump,
        ["CGriffin"] = IgnoresListedTimes | PlacesSummons | IgnoresFlyers,

        // Defenders
        ["CPaviseSpearmen"] = ShootsBullets | PlacesSummons,
        ["CSphinx"] = ShootsBullets | PlacesSummons,
        ["COrc"] = PlacesSummons | IgnoresFlyers | Heals,
        ["CTauren"] = AdditionOfAll | IgnoresFlyers | AwaitsAssault | LandsAssault,
        ["CBehemoth"] = SparesDeadTarget | IgnoresFlyers | AwaitsJump,
        ["CHellEvilSpirit"] = SparesDeadTarget | IgnoresFlyers | AwaitsJump,
        ["CHellfire"] = IgnoresFlyers | AwaitsAssault,
        ["CTreant"] = AdditionOfAll | FreeWithoutClip | IgnoresListedTimes | Heals,

        // Casters
        ["CFireMage"] = Caster | FreeWithoutClip,
        ["CSilvan"] = Caster | FreeWithoutClip,
        ["CAthene"] = Caster | FreeWithoutClip,
        ["CAnubis"] = Caster | FreeWithoutClip,
        ["CHawkSacrifice"] = Caster | FreeWithoutClip,
        ["CSuccubus"] = Caster,
        ["CSummonArchon"] = Caster | AdditionOfAll,
        ["CNaturesProphet"] = Caster,
        ["CRavenMage"] = Caster,
        ["CElvesQueen"] = ShootsAttacks | ShootsBullets | AdditionOfAll,
        ["CPsykeeper"] = Caster,

        // Assault
        ["CWerewolf"] = IgnoresFlyers,
        ["CMars"] = IgnoresFlyers,
        ["CTherion"] = IgnoresFlyers,
        ["CIrene"] = IgnoresFlyers,
        ["CPanda"] = FreeWithoutClip | PlacesSummons,
        ["CGoldenSwordman"] = IgnoresFlyers | FreeWithoutClip | IgnoresListedTimes | Heals,
        ["CPitFiend"] = AwaitsJump | LandsJump | PlacesSummons,
        ["CCrocodile"] = AwaitsJump | LandsJump,
        ["CBaal"] = IgnoresFlyers | AdditionOfAll,
        ["CDwarf"] = IgnoresFlyers | AdditionOfAll | AwaitsAssault,
        ["CCerberus"] = IgnoresFlyers | AdditionOfAll | AwaitsJump,
        ["CSoliderLady"] = IgnoresFlyers | AdditionOfAll | FreeWithoutClip | IgnoresListedTimes | Heals,
    };

    /// <summary>
    /// Each trial answers for its own flags only and throws on a result that fits no known
    /// behaviour. A new flag needs a trial that can return it, or rows with that flag fail.
    /// </summary>
    private static readonly Func<UnitTestBattle, string, Trait>[] Trials =
    [
        Attacking, CastingBullet, CastingAddition, LosingTheTarget, Dying, CastingWithoutClip, ListingTimes, Summoning, Flying, Healing,
        (ring, kind) => Moving(ring, kind, MoveType.Skill_Jump, AwaitsJump, LandsJump),
        (ring, kind) => Moving(ring, kind, MoveType.Skill_Assault, AwaitsAssault, LandsAssault),
    ];

    [Fact]
    public void Every_unit_type_behaves_as_its_table_row_says()
    {
        using var ring = new UnitTestBattle();

        Assert.All(Kinds, row => Assert.Equal(row.Value, Trials.Aggregate(Plain, (traits, trial) =>
        {
            // All trials share one battle, so units left by the trial before must go first, or
            // they could take or deal hits.
            ring.Clear();
            return traits | trial(ring, row.Key);
        })));
    }

    [Fact]
    public void Every_unit_type_has_a_table_row()
    {
        // IsSubclassOf leaves out SoldierBase itself. Comparing both sorted lists catches a class
        // without a row and a row without a class.
        var kinds = typeof(SoldierBase).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(SoldierBase)));

        Assert.Equal(kinds.Select(kind => kind.Name).Order(), Kinds.Keys.Order());
    }

    [Fact]
    public void Only_jumping_units_report_landings_and_victories_to_scripts()
    {
        using var ring = new UnitTestBattle();
        (string, bool, bool)[] kinds =
        [
            ("CApes", false, false), ("CBehemoth", false, false), ("CHellEvilSpirit", false, false), ("CTiger", true, false),
            ("CHackbuteer", true, true), ("CFireMage", true, true),
        ];
        foreach (var (kind, lands, triumphsDead) in kinds)
        {
            var soldier = ring.AddSoldier(kind, skills: [Skill(Entry(1))]);
            // While alive, all six kinds accept the victory. They differ in the answer to the end
            // of a skill and, below, in the victory after death.
            Assert.Equal((lands, true), (soldier.SkillEnd_Callback(soldier.Skill_Unit_List().Keys.First()), soldier.ShowVictory()));
            Kill(soldier);
            Assert.Equal(triumphsDead, soldier.ShowVictory());
        }
    }

    [Fact]
    public void Scripted_shots_can_carry_an_addition_entry()
    {
        using var ring = new UnitTestBattle();
        foreach (var (kind, brings) in new[] { ("CElvesQueen", true), ("CHackbuteer", true), ("CTroll", false), ("CFireMage", false) })
        {
            var addition = Skill(Entry(1), Entry(2)).With(skill => skill._utype = (int)SkillsType.Initiative_Addition);
            var (soldier, target) = (ring.AddSoldier(kind, skills: [addition]), ring.AddDummy());
            Assert.Equal(brings ? [2] : [], ring.MarksDuring(() =>
            {
                // Entries count from 0, so index 1 is the entry with mark 2. The indexes -1 and 2
                // lie outside the two entries and hit nothing, but the call must still return
                // true.
                foreach (var entry in (int[])[-1, 1, 2])
                    Assert.True(soldier.Atk_Projectile_Callback(0, entry, target, target.Position));
            }));
        }
    }

    [Fact]
    public void Hooks_ignore_missing_units_and_effects()
    {
        using var ring = new UnitTestBattle();
        var skill = Skill(Entry(1, Trajectory.Common,
            FollowUp(2, UidExtType.UidExtType_HarmCallback), FollowUp(3, UidExtType.UidExtType_AttributeCallbak)));
        var layers = PassiveSkill(CreateResult(PassiveResultsType.Result_SkllDamageCallback, Entry(4)).With(result => result._value = 1));
        foreach (var kind in (string[])["CElvesQueen", "CHellEvilSpirit", "CCerberus", "CBehemoth", "CTreant", "CSoulKing"])
        {
            var soldier = ring.AddSoldier(kind, skills: [skill], passives: [layers]);
            // The null arguments must neither throw nor cast the follow-ups and the passive that
            // the soldier has for these events.
            soldier.UpdateHarmCallback(null!, skill._sid);
            soldier.UpdateAttributeCallback(null!, skill._sid);
            soldier.ShieldDestoryCallbakc(null!);
        }
        Assert.Empty(ring.Hits);
    }

    private static Trait If(bool holds, Trait trait) => holds ? trait : Plain;

    /// <summary>
    /// The delay leaves time to kill the target or the caster between the cast and its hits.
    /// </summary>
    private static BattleSequenceSkillInfo Slow(params BattleSkillInfo[] entries) =>
        Skill(entries).With(skill => skill._delay_logic = 0.5f);

    /// <summary>Casts a skill at a dummy, runs an action meanwhile, and returns all hits on the dummy.</summary>
    private static (int Step, int Mark)[] Cast(
        UnitTestBattle ring, string kind, BattleSequenceSkillInfo skill, Action<CUnit, CUnit>? meanwhile = null, int chosen = -1)
    {
        var (caster, target) = (ring.AddSoldier(kind, skills: [skill]), ring.AddDummy(z: 8f));
        Assert.True(ring.Cast(caster, skill, target, chosen));
        // Runs before the first step, so whatever it changes comes ahead of the delayed entries.
        meanwhile?.Invoke(caster, target);
        // Two seconds cover the longest planned delay and the flight of a bullet.
        ring.Steps(2 * Second);
        return [.. ring.Timeline];
    }

    private static Trait Attacking(UnitTestBattle ring, string kind)
    {
        var soldier = ring.AddSoldier(kind, attack: Slow(Entry(1), Entry(1))); // melee and ranged, for kinds that choose between them
        soldier.PlayAttack(ring.AddDummy(z: 20f), true, -1);
        ring.Steps(3 * Second);
        // A melee hit comes in step 25, as soon as the delay ends. A shot needs more time for the
        // distance of 20, so any later step means shooting.
        Assert.InRange(ring.Hits[0].Step, 25, 3 * Second);
        return If(ring.Hits[0].Step > 25, ShootsAttacks);
    }

    /// <summary>
    /// A bullet must arrive later than the delay alone explains. A hit exactly in step 26 would
    /// mean that it did not fly, and throws.
    /// </summary>
    private static Trait CastingBullet(UnitTestBattle ring, string kind) => Cast(ring, kind, Slow(Entry(1, Trajectory.Bullet))) switch
    {
        [] => Plain,
        [(var step, 1)] when step > HalfSecond => ShootsBullets,
        var hits => throw Unexpected(hits),
    };

    private static Trait CastingAddition(UnitTestBattle ring, string kind)
    {
        var addition = Slow(Entry(1), Entry(2), Entry(3)).With(skill => skill._utype = (int)SkillsType.Initiative_Addition);
        // Entries count from 0, so the chosen entry 1 is the one with mark 2.
        return Cast(ring, kind, addition, chosen: 1) switch
        {
            [] => AdditionOfNone,
            [(HalfSecond, 2)] => Plain,
            [(HalfSecond, 1), (HalfSecond, 2), (HalfSecond, 3)] => AdditionOfAll,
            var hits => throw Unexpected(hits),
        };
    }

    private static Trait LosingTheTarget(UnitTestBattle ring, string kind)
    {
        // Stands 2 beside the target, so that a blast at the dead target still has a living unit
        // to record it.
        ring.AddDummy(x: 2f, z: 8f);
        return If(Cast(ring, kind, Slow(Blast(1)), (_, target) => Kill(target)) is [], SparesDeadTarget);
    }

    /// <summary>
    /// The caster dies half a second before its entry is due, so a hit in step 26 can only come
    /// from a dead caster.
    /// </summary>
    private static Trait Dying(UnitTestBattle ring, string kind) =>
        If(Cast(ring, kind, Slow(Entry(1)), (caster, _) => Kill(caster)) is [(HalfSecond, 1)], HitsAfterDeath);

    private static Trait CastingWithoutClip(UnitTestBattle ring, string kind)
    {
        var skill = Skill(Entry(1)).With(skill => skill._actionName = "null");
        var caster = ring.AddSoldier(kind, skills: [skill]);
        ring.Cast(caster, skill, ring.AddDummy());
        Assert.Equal([(0, 1)], ring.Timeline);
        // FirstStepWhere gives a negative number when the cast does not end within its search.
        return If(ring.FirstStepWhere(() => !caster.iActionSkilling) >= 0, FreeWithoutClip);
    }

    /// <summary>
    /// The two ways of timing disagree on purpose: the list puts the second entry at 0.5 seconds,
    /// step 26, and the interval at 1 second, step 51.
    /// </summary>
    private static Trait ListingTimes(UnitTestBattle ring, string kind) =>
        Cast(ring, kind, Skill(Entry(1), Entry(2)).With(skill => (skill._intervalTime, skill._intervalTimeList) = (1f, [0f, 0.5f]))) switch
        {
            [(0, 1), (HalfSecond, 2)] => Plain,
            [(0, 1), (Second, 2)] => IgnoresListedTimes,
            var hits => throw Unexpected(hits),
        };

    private static Trait Summoning(UnitTestBattle ring, string kind)
    {
        var skill = Slow(Entry(1)).With(skill => (skill._utype, skill._sustainTime) = ((int)SkillsType.Summon_Skill, 1f));
        var caster = ring.AddSoldier(kind, skills: [skill]);
        var before = SummonedObjects();
        ring.Cast(caster, skill, ring.AddDummy());
        // Stops right after the delay, while an object that lasts 1 second is still in use.
        ring.Steps(HalfSecond);
        var placed = SummonedObjects() - before;
        // Lets the object run out before the next trial.
        ring.Steps(2 * Second);
        return If(placed == 1, PlacesSummons);

        int SummonedObjects() => caster.Executor.EnergyBalls.InUse;
    }

    private static Trait Flying(UnitTestBattle ring, string kind)
    {
        var (soldier, target) = (ring.AddSoldier(kind), ring.AddDummy());
        // Stands for the arrival of a projectile, without one in flight. The hit must come within
        // the call, as no steps run.
        soldier.UseSkill_Projectile_Callback(Entry(1), target, target.Position, 0);
        return If(ring.Hits is [], IgnoresFlyers);
    }

    private static Trait Healing(UnitTestBattle ring, string kind)
    {
        var heal = CreateResult(PassiveResultsType.Result_Recover_HP)
            .With(result =>
            {
                result._intervalTime = 1f;
                result._value = 10;
                result._percent = 0.05f;
                result._compare_c = 1;
            });
        var soldier = ring.AddSoldier(kind, passives: [PassiveSkill(heal)]);
        soldier.GetAttributeManager().SetCurHp(500);
        ring.Steps(SecondAndAHalf);
        // One and a half seconds hold one heal: 500 + 10 + 5 percent of 1000 = 560. Any other
        // value, such as that of two heals, fails here.
        Assert.Contains(soldier.CurHp, (int[])[500, 560]);
        return If(soldier.CurHp == 560, Heals);
    }

    /// <summary>The movement ends half a second after the cast's own time. The cast must end for every kind.</summary>
    private static Trait Moving(UnitTestBattle ring, string kind, MoveType move, Trait awaits, Trait lands)
    {
        var skill = Skill(Entry(1, Trajectory.Common, FollowUp(2, UidExtType.UidExtType_Normal)))
            .With(skill => (skill._moveType, skill._actionTime_3) = ((int)move, 0.5f));
        var (caster, target) = (ring.AddSoldier(kind, skills: [skill]), ring.AddDummy());
        ring.Cast(caster, skill, target);
        ring.Steps(SecondAndAHalf);
        var isWaiting = caster.iActionSkilling;
        // Sets the normal skill clip first, so that the end clip found after the callback can only
        // come from the landing.
        caster.GetStatusManager().PlayAction(ActionName.Skill_Name);
        caster.UseSkill_Unit_Callback(skill._sid, target, target.Position, -1, true);
        var hasLanded = caster.GetStatusManager().GetActionName() == ActionName.Skill_Name_End;
        // Steps count from the cast, so the steps already run are taken off to get the time since
        // the callback.
        var end = ring.FirstStepWhere(() => !caster.iActionSkilling) - SecondAndAHalf;
        // A cast that did not wait is over already, even if the landing shows its clip. One that
        // waited ends in the next step, or after the recovery time of 0.5 seconds, 26 steps, if it
        // landed.
        Assert.Equal(!isWaiting ? 0 : hasLanded ? HalfSecond : 1, end);
        // The follow-up belongs to the landing and comes within the callback, before another step
        // runs.
        Assert.True(!hasLanded || ring.Timeline.Contains((SecondAndAHalf, 2)));
        return If(isWaiting, awaits) | If(hasLanded, lands);
    }

    /// <summary>
    /// Throwing makes the row fail with the hits in its message, where a guess would give the kind
    /// a wrong flag.
    /// </summary>
    private static InvalidOperationException Unexpected((int Step, int Mark)[] hits) =>
        new($"No kind should hit so: {string.Join(", ", hits)}");
}
