/*
 * Plays fights of troop 108 against 101 to check how a group fuses into its companion unit, what
 * the companion takes over and who falls with it, and uses a lone CPanda to check the bonuses from
 * drink. Most fusion tests take the same path: Muster splits the troop into group and companion,
 * the test adjusts skills or states, Join makes a member cast, and the fusion counts as done when
 * companion.Activate returns true. Values to compare with are read before Join, because fusing
 * rewrites the companion's strength and its list of blows.
 */
using System.Numerics;
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static UnitTestBattle;

public sealed class PandaTests
{
    private const int Brothers = 108, Joining = 10108002, Stirring = 10108003, Round = 10108101;

    [Fact]
    public void Weapon_mastery_bonus_follows_drink_layers_until_cleaned()
    {
        using var ring = new UnitTestBattle();
        var panda = ring.AddSoldier("CPanda", passives:
        [
            PassiveSkill(CreateResult(Result_Weapon_Mastery_Stick).With(stick => stick._value_c = 10)),
            PassiveSkill(CreateResult(Result_Weapon_Mastery_Gloves).With(gloves => gloves._value_h = 10)),
        ]);

        // The calls run from left to right on the same panda, so each value depends on the one
        // before. Layers are worth 10 each and a new number replaces the old, but going to 0 keeps
        // the last bonus: 30 stays after 3 layers and 10 after 1. It takes CleanAllAttribute to
        // remove it.
        Assert.Equal([20, 30, 30, 10, 10], [With(layers: 2), With(3), With(0), With(1), With(0)]);
        Assert.Equal(0f, (float)panda.m_dodge_With_Near_Distance_Warrion);
        panda.CleanAllAttribute();
        Assert.Equal(0, panda.Attributes.GetAttackExt());

        int With(int layers)
        {
            panda.Attributes.SetTipsy(layers, 5, false);
            // The bonus is read two steps after the drink is set, which gives the battle time to
            // work it in.
            ring.Steps(2);
            return panda.Attributes.GetAttackExt();
        }
    }

    [Theory]
    [InlineData(Result_Weapon_Mastery_Nunchucks, 30f, 0f)]
    [InlineData(Result_Weapon_Mastery_Gloves, 0f, 30f)]
    public void Drink_increases_nunchuck_crits_and_glove_dodge(PassiveResultsType weapon, float crit, float dodge)
    {
        using var ring = new UnitTestBattle();
        var panda = ring.AddSoldier("CPanda",
            passives: [PassiveSkill(CreateResult(weapon).With(mastery => mastery._value_h = 10))]).Attributes;
        // The sober ratings are subtracted later, so the unit's base values don't matter to the
        // expected numbers.
        var sober = Ratings(layers: 0);
        // Passing through 2 layers first shows that layers replace each other: 3 layers must give
        // 3 * 10 = 30, not 50.
        Ratings(layers: 2);

        Assert.Equal(new Vector3(crit, dodge, dodge), Ratings(layers: 3) - sober);

        // Packs crit, near dodge and far dodge into one vector so that a single comparison also
        // shows which ratings stay unchanged.
        Vector3 Ratings(int layers)
        {
            panda.SetTipsy(layers, 5, false);
            ring.Steps(2);
            return new(panda.GetCritValue(), panda.GetDodge_With_Near_Distance_Warrion(), panda.GetDodge_With_Long_Distance_Warrion());
        }
    }

    [Fact]
    public void A_stick_fighter_in_the_group_changes_the_companions_attack()
    {
        const int StickModel = 20133, StickBlow = 3310;
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        // Gives the last member a stick fighter's model id while keeping its data: the right side
        // of the swap is read in full before anything is assigned, so the entry comes from the old
        // model id.
        var (last, soldiers) = (group[^1], BattleWarriorManager.Instance.WarriorDataDic);
        (soldiers[StickModel], last.m_modeId) = (soldiers[last.m_modeId], StickModel);
        last.Book.GetBattleSkillInfos(Stirring)![0]._uid = StickBlow;
        // The delay is set to a value of the test's own choosing, and 0.7 at the end of the
        // interval list below shows that it was taken over from the skill.
        var round = companion.Book.GetSkillsMapContainsKey(Round)!.With(skill => skill._delay_logic = 0.7f);

        Join(battle, group);
        battle.StepUntil(companion.Activate, seconds: 1.1f);

        Assert.Equal([0.2f, 0.3f, 0.4f, 0.7f], round._intervalTimeList);
        Assert.Equal("Skill_2", round._actionName);
        Assert.Equal((6f, "FX_20035_Skill_Hit_02"), (round.Entries[0].GetRadius(), round.Entries[0]._endMode));
    }

    [Fact]
    public void Fused_companions_inherit_strength_and_attacks_of_the_group()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        // Sums are taken over the living group, before fusing turns its members into void units.
        var (hp, attack) = (group.Sum(brother => brother.MaxHp), group.Sum(brother => brother.Attributes.GetATK()));
        // Half of the summed life is expected later, whereas an attack rate of 0 is expected to
        // give the full summed attack rather than none.
        var cast = group[0].Book.GetSkillsMapContainsKey(Joining)!;
        (cast._summonHpRate, cast._summonAtkRate) = (0.5f, 0f);
        // Single also checks that the companion starts with one blow of its own, which must come
        // last after the fusion.
        var (ownBlow, middle) = (companion.Book.GetBattleSkillInfos(Round)!.Single(), group[0].m_Troop!.GetTroopPosition_Center());

        Join(battle, group);
        // The cast alone doesn't activate the companion; that takes some steps, at most 1.1
        // seconds.
        Assert.False(companion.Activate());
        battle.StepUntil(companion.Activate, seconds: 1.1f);

        Assert.All(group, brother => Assert.True(brother.Unit_Void() && brother.Attributes.GetSacrifice()));
        Assert.All(group.Append(companion), unit => Assert.InRange(Vector3.Distance(unit.Position, middle), 0f, 2f));
        // Life and attack are built from the whole group, but defence equals that of one member
        // and isn't summed.
        Assert.Equal((hp / 2, attack, group[0].Attributes.GetDef()),
            (companion.CurHp, companion.Attributes.GetATK(), companion.Attributes.GetDef()));
        Assert.Equal(hp / 2, companion.m_Troop!.TroopsData_Record.CtroopMaxHp);
        var blows = companion.Book.GetBattleSkillInfos(Round)!;
        // The list holds one blow per member followed by the companion's own, so blows[^2] is the
        // last one that came from the group, and the buff effect sits on that blow alone. The list
        // pattern doesn't match null or empty attribute data.
        Assert.Equal([.. group.Select(_ => 101080031), ownBlow._uid], blows.Select(blow => blow._uid));
        Assert.Equal([blows[^2]], blows.Where(blow => blow._sattributeData is [{ _effectStr: "FX_20035_Skill_2_Buff" }, ..]));

        // Brackets the moment the flag drops: still set 44 steps after activation, cleared two
        // steps later.
        battle.Steps(44);
        Assert.True(companion.m_BehaviorTreeReady);
        battle.Steps(2);
        Assert.False(companion.m_BehaviorTreeReady);
    }

    [Fact]
    public void Companions_start_drunk_once_and_take_their_troop_with_them()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        int perLayer = group[0].FindPassive(Result_Weapon_Mastery_Stick).First!._value_c;
        Join(battle, group);
        battle.Seconds(1.5f);
        // Three layers of drink are expected from the start. After ReSetData the bonus is again 3
        // and not 6 times the value per layer, so the reset neither loses the drink nor adds a
        // second one.
        Assert.Equal(3 * perLayer, companion.Attributes.GetAttackExt());

        companion.ReSetData();
        battle.Steps(2);
        Assert.Equal(3 * perLayer, companion.Attributes.GetAttackExt());

        Kill(companion);
        // The fused members don't keep their side in the fight once the companion is dead.
        Assert.Equal(Camp.Enemy, battle.FightToEnd(seconds: 5f));
    }

    [Fact]
    public void Late_fusion_casts_do_not_disable_the_companion()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        // A fainted member sits out the fusion and so isn't void afterwards, which leaves it free
        // to cast the same skill late.
        group[4].Attributes.SetFaint(true);
        Join(battle, group);
        battle.StepUntil(companion.Activate, seconds: 1.1f);
        Assert.False(group[4].Unit_Void());

        group[4].Attributes.SetFaint(false);
        Join(battle, [group[4]]);
        battle.Seconds(1f);
        // The flag was cleared after the first fusion, and a latecomer must not set it again.
        Assert.False(companion.m_BehaviorTreeReady);
    }

    [Fact]
    public void Fused_members_die_with_the_companion_and_others_do_not_fuse_again()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        // Members from index 3 on are held back by fainting, so exactly 0 to 2 fuse.
        var others = group[3..];
        others.ForEach(brother => brother.Attributes.SetFaint(true));
        Join(battle, group);
        battle.StepUntil(companion.Activate, seconds: 1.1f);
        others.ForEach(brother => brother.Attributes.SetFaint(false));
        // Run once with the companion alive and once after its death, since neither state may draw
        // the others into a second fusion.
        FightOn();
        Kill(companion);
        battle.Seconds(2.5f);
        Assert.Equal(others, battle.Soldiers(Camp.Self));
        // Three is the number of fused members; the companion doesn't raise the count to four.
        Assert.Equal(3, battle.Logic.m_BattlefieldReports.GetTroopData(CampIds.Self).Single().Fallen);
        FightOn();

        void FightOn()
        {
            // With the skill's energy refilled and an enemy moved next to them, lack of energy or
            // distance can't be the reason why they don't fuse. Activate staying true shows that
            // they are still fighting for themselves.
            others.ForEach(brother => brother.Book.ReplenishEnergy(Joining, -1f, 0f));
            battle.Soldiers(Camp.Enemy)[0].Owner.Position = others[0].Position + Vector3.UnitX;
            battle.Seconds(2f);
            Assert.All(others, brother => Assert.True(brother.Activate()));
        }
    }

    [Fact]
    public void Members_die_if_the_companion_dies_during_the_leap()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        Join(battle, group);
        // No step is run after Join, so the companion dies before it has become active, while the
        // members are already committed.
        Kill(companion);
        Assert.Equal(Camp.Enemy, battle.FightToEnd(seconds: 5f));
    }

    [Fact]
    public void Troops_spawned_by_lairs_can_fuse()
    {
        using var battle = new TestBattle("""
            { own = { [12] = 201 }, enemy = { [12] = 201 }, buildings = { Buildings.Lair(2, 40, 0, { { { 108, delay = 0 } } }) } }
            """).Fight();
        battle.StepUntil(() => battle.Troops(Camp.Enemy).Exists(troop => troop.SupportTroop), seconds: 2);
        // The spawned troop must have exactly one unit with m_summon above 0, the same mark by
        // which Muster finds the companion.
        Assert.Single(battle.Troops(Camp.Enemy).Single(troop => troop.SupportTroop).UnitsMap.Values, unit => unit.m_summon > 0);
    }

    private static (List<SoldierBase> Group, SoldierBase Companion) Muster(TestBattle battle)
    {
        // The list is fixed before the two steps and sorted by m_summon after them. Single throws
        // unless there is exactly one companion.
        var troop = battle.Soldiers(Camp.Self).Cast<SoldierBase>().ToList();
        battle.Steps(2);
        return (troop.FindAll(unit => unit.m_summon == 0), troop.Single(unit => unit.m_summon > 0));
    }

    private static void Join(TestBattle battle, List<SoldierBase> group)
    {
        // Just the first of the group is used: its energy is refilled and its AI casts for the
        // others too. The assertion makes a refused cast fail here instead of in a later wait.
        group[0].Book.ReplenishEnergy(Joining, -1f, 0f);
        Assert.True(group[0].AI!.CastAsGroup(group[0].Book.GetSkillsMapContainsKey(Joining)!, battle.Soldiers(Camp.Enemy)[0]));
    }
}
