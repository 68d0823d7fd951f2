/*
 * Checks how a unit's skill book is filled from its spawn record and how cooldowns run in it. The
 * record maps slots to skill ids and keeps the levels separately, and the common attack, its
 * addition and the learned skills end up in different places of the book. Passives have to be
 * learned before the skills, because a skill keeps the ids of just those linked passives that the
 * unit knows. Cooldown values are milliseconds, and skills of one cooldown type can share an
 * entry.
 */
using GameHost;
using Xunit;

public sealed class SkillBookTests() : SkillTestBattle("""
    local function skill(sid, more) more.effects = { Strike({}, { atk = 10 }) }; Skill(sid, more) end
    skill(1, { radius = 2.5, additionTable = { { aid = 1 } }, passivenessTable = { { rid = 20 }, { rid = 21 } } })
    skill(2, { utype = Kinds.SkillsType.Initiative_Addition, intensifyLevAnalysis = "uid:21:atk:5" })
    skill(3, { cd = 12500, cdtype = 6, passivenessTable = { { rid = 21 }, { rid = 20 }, { rid = 22 } } })
    skill(4, { cd = 4000, cdtype = 3 })
    skill(5, { cd = 4000, cdtype = 3 })
    skill(6, { cd = 4000, cdtype = 0 })
    PassiveSkill(20, { results = { MoreAttack(1) } })
    """)
{
    private InitiativenessManager Book => Sender.GetInitiativenessManager();

    [Fact]
    public void Spawn_records_define_attack_addition_and_learned_skills()
    {
        // Slot 0 holds the common attack and slot 1 its addition. Skill 4 has a slot but no level
        // entry, so it is not learned.
        var record = new UnitInfo
        {
            _skillTreeDic = new() { [0] = 1, [1] = 2, [2] = 3, [3] = 4 },
            _passivitySkillTreeDic = new() { [4] = 20 },
            _skillInfoExtDic = new() { [1] = 1, [2] = 1001, [3] = 2003005, [20] = 1 },
        };
        void Learn()
        {
            Sender.GetPassivenessManager().InitPassivitySkillTree(record);
            Book.InitCommonSkillTree(record);
            Book.InitSkillTree(record);
        }
        Learn();

        var skill = Assert.Single(Book.GetSkillsMap().Values);
        // The level number packs three values: 2003005 is evolution 2, intensify 3 and level 5.
        Assert.Equal((3, 5, 3, 2), (skill._sid, skill._lev, skill.IntensifyLev.v, skill.EvolutionLev.v));
        Assert.Equal((2.5f, 1500), (Sender.GetAttributeManager().GetAttackDistance(), Book.GetCommonAtkCD()));
        Assert.True(Book.GetCommonSkill_Addition()!._battleSkillInfoVec![0].Atk > 10);
        // Skill 3 links passives 21, 20 and 22, and the unit knows just 20.
        Assert.Equal([20], skill._battleSkillInfoVec![0]._passivenessList);
        Assert.Equal([20], Book.GetCommonSkill()._battleSkillInfoVec![0]._passivenessList);

        record._skillInfoExtDic.Remove(20);
        Learn();
        // When no linked passive is known, the list is null and not empty.
        Assert.Null(Book.GetBattleSkillInfos(3)![0]._passivenessList);
    }

    [Fact]
    public void Common_attack_is_fully_reset_for_the_next_life()
    {
        Book.InitCommonSkillTree(new UnitInfo { _skillTreeDic = new() { [0] = 1 } });
        Assert.True(Book.IsInitiativenessExist());
        Book.InitCommonSkillTree(new UnitInfo { _skillTreeDic = new() { [0] = 404 } });
        // An unknown id must also clear the skill and the attack distance left from the first
        // call, or a reused unit would keep its former attack.
        Assert.Equal((0, 0f), (Book.GetCommonSkill()._sid, Sender.GetAttributeManager().GetAttackDistance()));
        Assert.False(Book.IsInitiativenessExist());
    }

    [Fact]
    public void Cooldowns_start_full_in_whole_seconds_and_can_be_adjusted()
    {
        Book.AddOneSkill_Unit(3, 1);
        // 12500 is cut to whole seconds, and the current value starts at the full cooldown.
        Assert.Equal((12000, 12000), (Book.Get_Unit_CD_Time(3), Book.Get_Unit_CD_Time_Cur(3)));
        // The total drops by a quarter to 9000, while the cooldown already running stays as it is.
        Assert.Equal((9000, 12000), (Book.Update_Unit_CD_Time(3, -0.25f, 0f), Book.Get_Unit_CD_Time_Cur(3)));
        Book.ReplenishEnergy(3, -0.5f, -2f);
        // Half of the new total is 4500 and two seconds are 2000, so 12000 - 4500 - 2000 leaves
        // 5500.
        Assert.Equal(5500, Book.Get_Unit_CD_Time_Cur(3));
        Book.ReplenishEnergy(3, -1f, 0f);
        Assert.Equal(0, Book.Get_Unit_CD_Time_Cur(3));

        Book.GetSkillsCDMap()[3].curTime = 10;
        // An update takes off 20, so 10 becomes -10 for one step and then settles at 0.
        Assert.Equal([-10, 0, 0], Enumerable.Range(0, 3).Select(_ =>
        {
            Book.UpdateSkillCD();
            return Book.Get_Unit_CD_Time_Cur(3);
        }));

        Book.GetSkillsMap()[3]._enable = false;
        Book.ResetSkillData();
        Assert.Equal((true, 9000), (Book.GetSkillsMap()[3]._enable, Book.Get_Unit_CD_Time_Cur(3)));
    }

    [Fact]
    public void Skills_of_one_cooldown_type_share_a_cooldown()
    {
        Assert.All([4, 5, 6], sid => Assert.True(Book.AddOneSkill_Unit(sid, 1)));
        Book.UpdateSkillCD();
        // The shared entry is counted down once per update, hence 3980 and not 3960 for two
        // skills. Type 0 has no cooldown.
        Assert.Equal([3980, 3980, 0], new[] { 4, 5, 6 }.Select(Book.Get_Unit_CD_Time_Cur));

        Book.RemoveOneSkill_Unit(4);
        Assert.Equal(3980, Book.Get_Unit_CD_Time_Cur(5));
        Book.RemoveOneSkill_Unit(5);
        // The entry goes away with the last skill that uses it, not with the first one removed.
        Assert.DoesNotContain(3, Book.GetSkillsCDMap().Keys);
    }

    [Fact]
    public void Invalid_skills_are_not_learned()
    {
        Assert.False(Book.AddOneSkill_Unit(20, 1));
        Assert.False(Book.AddOneSkill_Unit(404, 1));
        Assert.False(Sender.GetPassivenessManager().AddOnePassivitySkill(3, 1));

        Assert.Empty(Book.GetSkillsMap());
        // An unknown id is reported, whereas a skill of the wrong kind is refused without a
        // message.
        Assert.Contains("404", Assert.Single(Battle.TakeErrors()));
    }
}
