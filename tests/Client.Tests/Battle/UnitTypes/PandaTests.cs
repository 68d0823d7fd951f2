using System.Numerics;
using GameHost;
using Xunit;
using static GameHost.PassiveResultsType;
using static Sparring;

public sealed class PandaTests
{
    private const int Brothers = 108, Joining = 10108002, Stirring = 10108003, Round = 10108101;

    [Fact]
    public void The_bonus_of_his_first_mastery_follows_the_drink_and_outlasts_it_until_he_is_cleaned()
    {
        using var ring = new Sparring();
        var panda = ring.Put("CPanda", passives:
        [
            PassiveSkill(Result(Result_Weapon_Mastery_Stick).With(stick => stick._value_c = 10)),
            PassiveSkill(Result(Result_Weapon_Mastery_Gloves).With(gloves => gloves._value_h = 10)),
        ]);

        Assert.Equal([20, 30, 30, 10, 10], [With(layers: 2), With(3), With(0), With(1), With(0)]);
        Assert.Equal(0f, (float)panda.m_dodge_With_Near_Distance_Warrion);
        panda.CleanAllAttribute();
        Assert.Equal(0, panda.Attributes.GetAttackExt());

        int With(int layers)
        {
            panda.Attributes.SetTipsy(layers, 5, false);
            ring.Steps(2);
            return panda.Attributes.GetAttackExt();
        }
    }

    [Theory]
    [InlineData(Result_Weapon_Mastery_Nunchucks, 30f, 0f)]
    [InlineData(Result_Weapon_Mastery_Gloves, 0f, 30f)]
    public void Drink_sharpens_the_nunchucks_and_makes_the_gloves_dodge(PassiveResultsType weapon, float crit, float dodge)
    {
        using var ring = new Sparring();
        var panda = ring.Put("CPanda", passives: [PassiveSkill(Result(weapon).With(mastery => mastery._value_h = 10))]).Attributes;
        var sober = Ratings(layers: 0);
        Ratings(layers: 2);

        Assert.Equal(new Vector3(crit, dodge, dodge), Ratings(layers: 3) - sober);

        Vector3 Ratings(int layers)
        {
            panda.SetTipsy(layers, 5, false);
            ring.Steps(2);
            return new(panda.GetCritValue(), panda.GetDodge_With_Near_Distance_Warrion(), panda.GetDodge_With_Long_Distance_Warrion());
        }
    }

    [Fact]
    public void A_stick_in_the_group_gives_the_companion_another_clip_a_further_beat_and_a_wider_blow()
    {
        const int StickModel = 20133, StickBlow = 3310;
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        var (last, soldiers) = (group[^1], BattleWarriorManager.Instance.WarriorDataDic);
        (soldiers[StickModel], last.m_modeId) = (soldiers[last.m_modeId], StickModel);
        last.Book.GetBattleSkillInfos(Stirring)![0]._uid = StickBlow;
        var round = companion.Book.GetSkillsMapContainsKey(Round)!.With(skill => skill._delay_logic = 0.7f);

        Join(battle, group);
        battle.StepUntil(companion.Activate, seconds: 1.1f);

        Assert.Equal([0.2f, 0.3f, 0.4f, 0.7f], round._intervalTimeList);
        Assert.Equal("Skill_2", round._actionName);
        Assert.Equal((6f, "FX_20035_Skill_Hit_02"), (round.Entries[0].GetRadius(), round.Entries[0]._endMode));
    }

    [Fact]
    public void The_group_leaps_together_and_becomes_the_companion_who_has_their_strength_and_their_blows()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        var (hp, attack) = (group.Sum(brother => brother.MaxHp), group.Sum(brother => brother.Attributes.GetATK()));
        var cast = group[0].Book.GetSkillsMapContainsKey(Joining)!;
        (cast._summonHpRate, cast._summonAtkRate) = (0.5f, 0f);
        var (ownBlow, middle) = (companion.Book.GetBattleSkillInfos(Round)!.Single(), group[0].m_Troop!.GetTroopPosition_Center());

        Join(battle, group);
        Assert.False(companion.Activate());
        battle.StepUntil(companion.Activate, seconds: 1.1f);

        Assert.All(group, brother => Assert.True(brother.Unit_Void() && brother.Attributes.GetSacrifice()));
        Assert.All(group.Append(companion), unit => Assert.InRange(Vector3.Distance(unit.Position, middle), 0f, 2f));
        Assert.Equal((hp / 2, attack, group[0].Attributes.GetDef()),
            (companion.CurHp, companion.Attributes.GetATK(), companion.Attributes.GetDef()));
        Assert.Equal(hp / 2, companion.m_Troop!.TroopsData_Record.CtroopMaxHp);
        var blows = companion.Book.GetBattleSkillInfos(Round)!;
        Assert.Equal([.. group.Select(_ => 101080031), ownBlow._uid], blows.Select(blow => blow._uid));
        Assert.Equal([blows[^2]], blows.Where(blow => blow._sattributeData is [{ _effectStr: "FX_20035_Skill_2_Buff" }, ..]));

        battle.Steps(44);
        Assert.True(companion.m_BehaviorTreeReady);
        battle.Steps(2);
        Assert.False(companion.m_BehaviorTreeReady);
    }

    [Fact]
    public void The_companion_is_born_drunk_once_and_his_troop_falls_with_him()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        int perLayer = group[0].FindPassive(Result_Weapon_Mastery_Stick).First!._value_c;
        Join(battle, group);
        battle.Seconds(1.5f);
        Assert.Equal(3 * perLayer, companion.Attributes.GetAttackExt());

        companion.ReSetData();
        battle.Steps(2);
        Assert.Equal(3 * perLayer, companion.Attributes.GetAttackExt());

        Kill(companion);
        Assert.Equal(Camp.Enemy, battle.FightToEnd(seconds: 5f));
    }

    [Fact]
    public void A_brother_who_missed_it_and_calls_again_does_not_keep_the_companion_from_the_fight()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        group[4].Attributes.SetFaint(true);
        Join(battle, group);
        battle.StepUntil(companion.Activate, seconds: 1.1f);
        Assert.False(group[4].Unit_Void());

        group[4].Attributes.SetFaint(false);
        Join(battle, [group[4]]);
        battle.Seconds(1f);
        Assert.False(companion.m_BehaviorTreeReady);
    }

    [Fact]
    public void All_who_became_the_companion_fall_with_him_and_the_others_look_for_no_other()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        var others = group[3..];
        others.ForEach(brother => brother.Attributes.SetFaint(true));
        Join(battle, group);
        battle.StepUntil(companion.Activate, seconds: 1.1f);
        others.ForEach(brother => brother.Attributes.SetFaint(false));
        FightOn();
        Kill(companion);
        battle.Seconds(2.5f);
        Assert.Equal(others, battle.Soldiers(Camp.Self));
        Assert.Equal(3, battle.Logic.m_BattlefieldReports.GetTroopData(Camps.Self).Single().Fallen);
        FightOn();

        void FightOn()
        {
            others.ForEach(brother => brother.Book.ReplenishEnergy(Joining, -1f, 0f));
            battle.Soldiers(Camp.Enemy)[0].Owner.Position = others[0].Position + Vector3.UnitX;
            battle.Seconds(2f);
            Assert.All(others, brother => Assert.True(brother.Activate()));
        }
    }

    [Fact]
    public void If_the_companion_falls_while_they_leap_so_do_they()
    {
        using var battle = new TestBattle(own: [Brothers], enemy: [101]).Fight();
        var (group, companion) = Muster(battle);
        Join(battle, group);
        Kill(companion);
        Assert.Equal(Camp.Enemy, battle.FightToEnd(seconds: 5f));
    }

    [Fact]
    public void Out_of_a_lair_they_bring_their_companion_too()
    {
        using var battle = new TestBattle(
            "{ own = { [12] = 201 }, enemy = { [12] = 201 }, buildings = { Buildings.Lair(2, 40, 0, { { { 108, delay = 0 } } }) } }").Fight();
        battle.StepUntil(() => battle.Troops(Camp.Enemy).Exists(troop => troop.SupportTroop), seconds: 2);
        Assert.Single(battle.Troops(Camp.Enemy).Single(troop => troop.SupportTroop).UnitsMap.Values, unit => unit.m_summon > 0);
    }

    private static (List<UnitType> Group, UnitType Companion) Muster(TestBattle battle)
    {
        var troop = battle.Soldiers(Camp.Self).Cast<UnitType>().ToList();
        battle.Steps(2);
        return (troop.FindAll(unit => unit.m_summon == 0), troop.Single(unit => unit.m_summon > 0));
    }

    private static void Join(TestBattle battle, List<UnitType> group)
    {
        group[0].Book.ReplenishEnergy(Joining, -1f, 0f);
        Assert.True(group[0].AI!.CastTogether(group[0].Book.GetSkillsMapContainsKey(Joining)!, battle.Soldiers(Camp.Enemy)[0]));
    }
}
