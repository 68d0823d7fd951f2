/*
 * Fights one wave until the soldiers are in the middle of skills, morale and other effects, then
 * starts the next wave and checks that nothing unwanted came along. StateSnapshot turns a
 * soldier's fields into texts by path, once when the fight starts and once in the next wave.
 * Whatever differs must be listed in PersistentFields or TemporaryFields, or the test fails. A new
 * field that may survive a wave therefore has to be added to one of these lists.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Engine;
using GameHost;
using Xunit;

/// <summary>The state that soldiers keep from one wave to the next.</summary>
public sealed class SurvivorTests
{
    /// <summary>
    /// State that must persist. Any other difference between a survivor and a new soldier is left over from the last wave.
    /// </summary>
    private static readonly string[] PersistentFields =
    [
        // Health.
        "hitPoints", "mShowCurHp",
        // The troop's morale, and its skill, which is waiting to take effect again.
        "m_Morale", "moraleSkill", "FightInfo",
        // Statistics that trigger some of the soldier's skills.
        "m_attackCount", "m_skillCount", "m_skillFrequency", "m_struckDownCount", "m_skillStruckDownCount",
        "m_harm_phy", "m_hp_add", "m_hp_reduce", "mHpReduceTotal", "m_harmValueDic", "m_Foe_Unit", "firstGetHurtTime",
        // The slot in the formation, whose ranks have closed.
        "FormationSlot", "m_goalPosition", "m_gridIndexX", "m_gridIndexY",
    ];

    /// <summary>Temporary values, which are always written before they are read.</summary>
    private static readonly string[] TemporaryFields =
    [
        "curTargetObj", "Steering.curAttackDistance", "Steering.offsetRotation", "ai.cooperateDic", "snapshot", "CurrentStep", "startStep",
        "chainLightning.inReach", "chainLightning.Bolts",
    ];

    [Fact]
    public void Survivors_carry_only_persistent_state_into_the_next_wave()
    {
        using var battle = new TestBattle("""
            { own = { [1] = 302, [2] = 101, [3] = 304, [6] = 402, [7] = 401, [10] = 501, [11] = 201, weapons = { 1, 2 }, hero = 2 },
              waves = { { [2] = 101, [3] = 202, [6] = 407 }, { [2] = 102, [6] = 451, boss = 6 } },
              talk = { { by = 451, health = 30, text = { en = "cold" } } } }
            """);
        var fresh = new Dictionary<uint, Dictionary<string, string>>();
        // These conditions rarely occur together, so several seeds are tried.
        for (var seed = 1; !HasAllConditions(); seed++)
        {
            if (seed > 1)
                battle.Restart();
            // Reports the transition between waves as finished at once. It is set again for each
            // seed, after the restart.
            battle.Run("Battle.Director():SetBattleTransitionEvent(function() Battle.Director():SetTraUIShowFinish(true) end)");
            battle.Fight(seed);
            // Taken before anything has happened to the soldiers, and keyed by uID so that each is
            // later compared with himself.
            fresh = Survivors().ToDictionary(soldier => soldier.uID, StateSnapshot.Of);
            // Gives a seed up when the fight is over or fewer than half of the soldiers are left,
            // since too few would remain to compare.
            battle.StepUntil(() => HasAllConditions() || battle.Logic.IsOverFight || Survivors().Count() < fresh.Count / 2);
        }
        // Dividing by 100 selects the soldiers with uIDs from 100200 to 100299.
        var wounded = Survivors().First(soldier => soldier.uID / 100 == 1002);
        // A survivor with 1 health must still be in the next wave. The enemies die right after
        // this, so that he can't be killed first.
        wounded.Attributes.SetCurHp(1);
        battle.Troops(Camp.Enemy).ForEach(troop => troop.SetDead());

        // The default value means that no camp has won yet, because another wave follows.
        Assert.Equal(default, battle.FightToEnd());
        battle.Seconds(1);
        battle.Await(() => battle.Director.IsLoaded);
        battle.Director.nextFightStart();

        Assert.Contains(wounded, Survivors());
        Assert.All(Survivors(), soldier =>
        {
            // Skills and other behaviours of the last wave must have stopped, leaving just the
            // attack.
            Assert.Equal([BehaviorTreeType.Attack], Running(soldier));
            Assert.All(soldier.FightInfo, waiting => Assert.Equal("Morale", battle.Evaluate($"SkillTexts[{waiting._skillSid}].name.en")));
            // Except compares path and value together, so it returns every note that is new or has
            // changed since the start.
            Assert.Equal([], StateSnapshot.Of(soldier).Except(fresh[soldier.uID]).Where(IsLeftOver));
        });
        // Morale takes effect only once the battle runs again, so its status is compared with the
        // kept value after two steps.
        battle.Steps(2);
        Assert.All(Survivors(), soldier =>
            Assert.Equal(soldier.m_Morale != 0, soldier.IsHaveAttributeType((int)Identifiers.Morale_Status)));

        var boss = battle.Soldiers(Camp.Enemy).First(soldier => soldier.m_modeId == 4512);
        // A fifth is 20% of his health, which is below the 30 at which his talk is due.
        boss.Attributes.SetCurHp(boss.MaxHp / 5);
        Assert.True(boss.mCurUITalkController.Exists());
        boss.Attributes.SetCurHp(0);
        battle.StepUntil(() => !battle.Soldiers(Camp.Enemy).Contains(boss), seconds: 2.5f);
        Assert.Null(boss.mCurUITalkController); // the figure's next user must not inherit the boss's last words

        IEnumerable<CUnit> Survivors() => battle.Soldiers(Camp.Self).Where(soldier => !soldier.UnitIsDead());
        // The conditions may hold for different soldiers: one runs a single behaviour beyond
        // Skill, one can't move, one has changed morale, and one is using a cooperative skill.
        bool HasAllConditions() =>
            Survivors().Any(soldier => Running(soldier) is [> BehaviorTreeType.Skill])
            && Survivors().Any(soldier => soldier.Unmovable())
            && Survivors().Any(soldier => soldier.m_Morale != 0)
            && Survivors().Select(soldier => soldier.GetInitiativenessManager()).Any(book => book.iCooperateType(book.GetSkillIDCur()));
    }

    /// <summary>
    /// The index in the array is the value of the enum. Cast unboxes the integers, which works only
    /// while the enum is based on int.
    /// </summary>
    private static BehaviorTreeType[] Running(CUnit soldier) =>
    [
        .. Enumerable.Range(0, soldier.ArrayBehaviorTree.Length)
            .Where(i => soldier.ArrayBehaviorTree[i] is { IsOn: true })
            .Cast<BehaviorTreeType>(),
    ];

    /// <summary>
    /// The dots on both sides make names match whole parts of a path, so "m_hp_add" doesn't cover a
    /// longer name. Everything below a listed field is covered as well, such as "FightInfo.0".
    /// </summary>
    private static bool IsLeftOver(KeyValuePair<string, string> note) =>
        !Array.Exists([.. PersistentFields, .. TemporaryFields], name => $".{note.Key}.".Contains($".{name}."));

    /// <summary>The whole state of a soldier: his fields and those of his parts, by path.</summary>
    private sealed class StateSnapshot
    {
        private const BindingFlags OwnFields =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        private readonly Dictionary<string, string> notes = [];
        /// <summary>
        /// Compares by reference, because two equal objects are still separate parts of the state.
        /// </summary>
        private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

        public static Dictionary<string, string> Of(CUnit soldier)
        {
            var all = new StateSnapshot();
            all.Look(soldier, "");
            return all.notes;
        }

        private void Look(object thing, string path)
        {
            // Private fields of a base class aren't returned for the derived type, so each class
            // is visited by itself, up to the engine's Component.
            for (var type = thing.GetType(); type is not null && type != typeof(Component) && type != typeof(object); type = type.BaseType)
                foreach (var field in type.GetFields(OwnFields))
                    Note(field.GetValue(thing), path + (field.Name.Split('<', '>') is [_, var property, _] ? property : field.Name));
        }

        /// <summary>Skips references to other units, visual state and skill descriptions.</summary>
        private void Note(object? value, string path)
        {
            switch (value)
            {
                // Following these would leave the soldier and record the rest of the battle, which
                // changes anyway.
                case null or CUnit or CTroop or BattleManager or BattlefieldLogic or UnitInfo:
                case EffectManager or UIPanelManager or ShaderColorController or BattleSequenceSkillInfo or BattleSequenceSkillInfo_Pas:
                    break;
                case ObfuscatedInt masked:
                    notes[path] = $"{masked.Value}";
                    break;
                // Must come before IFormattable, which would also accept floats but without
                // rounding away tiny differences.
                case float number:
                    notes[path] = $"{number:0.###}";
                    break;
                case IFormattable or string or bool:
                    notes[path] = $"{value}";
                    break;
                case ICollection many:
                    // The count is noted too, since Except wouldn't report elements that have
                    // disappeared.
                    notes[path] = $"{many.Count}";
                    foreach (var (i, one) in many.Cast<object?>().Index())
                        Note(one is DictionaryEntry entry ? entry.Value : one, $"{path}.{i}");
                    break;
                default:
                    // Objects are entered once, which ends cycles and files a shared object under
                    // the first path that reaches it. Structs are boxed anew on each read, so
                    // their identity says nothing and they are always entered.
                    if (value.GetType() is { Namespace: nameof(GameHost) } type && (type.IsValueType || seen.Add(value)))
                        Look(value, path + ".");
                    break;
            }
        }
    }
}
