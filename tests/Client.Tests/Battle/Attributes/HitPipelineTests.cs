using Engine;
using GameHost;
using Xunit;
using static GameHost.Harm_Type;

public sealed class HitPipelineTests : IDisposable
{
    private const int WeaponSkill = 90001000;
    private const Harm_Type Physics = Harm_Type.Physics;

    private readonly DrillGround ground = new();

    public void Dispose() => ground.Dispose();

    [Fact]
    public void Every_step_changes_a_hit_as_it_should()
    {
        var (logic, kind) = (ground.Logic, ground.Sender.m_numbering);
        (string Name, Action<AttributeManager> Prepare, int Asked, Harm_Type Type, int Applied)[] cases =
        [
            ("defence", a => a.UpdateDef(100, 0), -100, Physics, -90),
            ("defence against the near", a => a.SetDef_Update_Near_Ext(1000), -100, Physics, -60),
            ("defence against the far", a => a.SetDef_Update_Long_Ext(1000), -100, Physics, -100),
            ("true damage", a => a.UpdateDef(1000, 0), -100, Real, -100),
            ("flat discount on a light hit", a => a.SetDiscount_PhysicalHarm(-50, 0f), -120, Physics, -120),
            ("flat discount", a => a.SetDiscount_PhysicalHarm(-50, 0f), -150, Physics, -100),
            ("discount beyond all", a => a.SetDiscount_PhysicalHarm(0, -2f), -150, Physics, 0),
            ("parry", a => a.SetParryStructParryValue(30), -100, Physics, -70),
            ("parry percent below a hundred", a => a.SetParryStructParryPercent(-99), -100, Physics, -100),
            ("magic", a => a.SetMagDamageCorrect(-0.25f), -100, Magic, -75),
            ("magic heal", a => a.SetMagDamageCorrect(-0.25f), 100, Magic, 100),
            ("army kind, heals too", a => a.SetDiscountHarmAggressivity(50), 100, Real, 50),
            ("heal correction", a => a.SetCureProCorrect(0.5f), 30, Real, 45),
            ("leader's heal", a => a.SetLeader(1), 30, Real, 60),
            ("guard", Guard, -150, Magic, 0),
            ("guard, not lethal", Guard, -99, Magic, -99),
            ("guard, true damage", Guard, -150, Real, -150),
            ("guard, a heal", Guard, 150, Magic, 150),
            ("counter", _ => logic.UpdateProfessionalRestraintDic(kind, kind, 50f), -100, Physics, -150),
            ("counter and its reverse", _ => logic.UpdateProfessionalBeRestraintDic(kind, kind, 20f), -100, Physics, -120),
            ("counter never heals", _ => logic.UpdateProfessionalRestraintDic(kind, kind, -200f), -10, Physics, -1),
            ("suppression", _ => Suppress(), -100, Magic, -125),
        ];
        foreach (var (name, prepare, asked, type, applied) in cases)
        {
            var attributes = ground.Recruit().GetAttributeManager();
            prepare(attributes);
            Assert.Equal((name, applied), (name, attributes.ChangeHp(asked, type, ground.Sender, nTypeS: 1)));
        }

        static void Guard(AttributeManager attributes)
        {
            attributes.SetCurHp(100);
            attributes.SetDeadlyStruct_Deadly(1);
            attributes.SetDeadlyStruct_Value(50);
        }

        void Suppress()
        {
            logic.ProfessionalRestraintDic.Clear();
            logic.ProfessionalBeRestraintDic.Clear();
            (logic.CorpsDespicableData[Camps.Self], logic.CorpsDespicableData[Camps.Enemy]) = (new(30f, 90f), new(70f, 5f));
        }
    }

    [Theory]
    [InlineData(0f, false)]
    [InlineData(-10f, false)]
    [InlineData(10f, true)]
    public void A_leader_shows_that_he_counters_an_army_kind_only_when_he_does(float percent, bool isShown)
    {
        ground.Logic.UpdateProfessionalRestraintDic(ground.Sender.m_numbering, ground.Sender.m_numbering, percent);
        ground.Sender.m_leader = 1;
        ground.Recruit().GetAttributeManager().ChangeHp(-100, Physics, ground.Sender, nTypeS: 1);
        Assert.Equal(isShown, ground.Sender.Owner.Subtree().Any(part => part.Name.StartsWith("FX_UI_Restrain_CN")));
    }

    [Fact]
    public void A_weapons_skill_without_a_commander_meets_privileges_and_resistance()
    {
        BattlePrivilegeBuffManager.Instance.InitData(BattlePrivilegeBuffType.EArtifactHarmAdd, 3f, Camps.Self);
        BattlePrivilegeBuffManager.Instance.InitData(BattlePrivilegeBuffType.EArtifactHarmReduce, 0.5f, Camps.Enemy);
        var attributes = ground.Give(ground.Recruit(), "ResistWeapons(50, 9), Stacking(0, ResistWeapons(30, 9))").GetAttributeManager();
        Assert.Equal(-25, attributes.ChangeHp(-100, Magic, sid: WeaponSkill));
        Assert.Equal(-100, attributes.ChangeHp(-100, Magic, sid: DrillGround.Sid));
    }

    [Fact]
    public void A_commanders_intelligence_raises_his_spells_and_his_true_heals()
    {
        var commander = ground.Logic.GetHeroScript(Camps.Self)!;
        commander.SetLordStruct_Info(0f, 0f, nIntelligence: 500f, 0f);
        var attributes = ground.Recruit().GetAttributeManager();
        attributes.SetLordStruct_Info(0f, 0f, 0f, mdef: 100f);
        Assert.Equal((-182, 200, -100), (Cast(-100, Magic), Cast(100, Real), Cast(-100, Real)));

        int Cast(int offset, Harm_Type type)
        {
            attributes.UpdateHp(0f, 0f, 0f, ref offset, 1000, type, null, commander, null, WeaponSkill, 0, SBuffType.Nothing, 0f, false);
            return offset;
        }
    }

    [Fact]
    public void Only_the_unique_skill_of_one_who_has_its_passive_strikes_harder()
    {
        ground.Sender.GetAttributeManager().SetMagicUniqueSkillPercent(50f);
        Assert.Equal(-100, Hit(10501100));
        ground.Sender.GetPassivenessManager().GetPassivitySkillTreeDic()[55003900] = new();
        Assert.Equal((-150, -100, -100), (Hit(10501100), Hit(1501100), Hit(10501101)));

        int Hit(int sid) => ground.Recruit().GetAttributeManager().ChangeHp(-100, Real, ground.Sender, sid);
    }

    [Fact]
    public void A_script_may_give_an_effects_key_a_name_or_nil_and_gets_the_applied_amount_back()
    {
        var attributes = ground.Give(ground.Recruit(), "Shield(30, 9)").GetAttributeManager();
        ground.Battle.Run("""
            function Try(a)
              a:DeleteShieldRealDicByKey("another")
              a:SetAtk_Speed_Ext_Key(nil)
              Applied = a:UpdateHp(0, 0, 0, -100, 1000, Kinds.Harm_Type.Physics, nil, nil, nil, 0, 0, 0, 0, false)
              a:SetAtk_Speed_Ext_Key(a:GetAtk_Speed_Ext_Key())
              Keys = tostring(a:GetAtk_Speed_Ext_Key())
              for _, key in ipairs { "glow", "5/7/10", "05/7/10", "5/7/10/3" } do
                a:SetAtk_Speed_Ext_Key(key)
                Keys = Keys .. " " .. a:GetAtk_Speed_Ext_Key()
              end
            end
            """);
        InstanceManager.Lua.CallFunction("Try", attributes);
        Assert.Equal(true, ground.Battle.Ask("Applied == -70"));
        Assert.Equal("nil glow 5/7/10 05/7/10 5/7/10/3", ground.Battle.Ask("Keys"));
    }

    [Fact]
    public void Shields_are_used_up_oldest_first_and_end_their_effects()
    {
        var soldier = ground.Recruit();
        Array.ForEach(["Shield(30, 9)", "Shield(50, 9)", "Shield(40, 9)"], shield => ground.Give(soldier, shield));
        Assert.Equal(-10, Hit(-10, Real));
        Assert.Equal(0, Hit(-30, Physics));
        ground.Give(soldier, "Shield(5, 9)");
        Assert.Equal(0, Hit(-60, Magic));
        Assert.Equal([30, 5], soldier.mShieldDataDic.Values.Select(shield => shield.m_shield_Value));
        ground.Wait(soldier, 0.02f);
        Assert.Equal(2, soldier.GetBufferManager().GetAttributeNum(SAttribute.Shield_Real));
        Assert.Equal(-65, Hit(-100, Physics));

        int Hit(int offset, Harm_Type type) => soldier.GetAttributeManager().ChangeHp(offset, type);
    }

    [Fact]
    public void A_shield_that_outlives_its_effect_leaves_the_next_owner_of_the_record_alone()
    {
        var first = ground.Give(ground.Recruit(), "Deed(S.Shield_Real, { offset = 50 })");
        ground.Wait(first, 0.04f);
        var second = ground.Give(ground.Recruit(), "Strengthen(S.MaxHpChange, 10, 1)");
        Assert.Equal(0, first.GetAttributeManager().ChangeHp(-40, Physics));
        ground.Wait(second, 1.1f);
        Assert.Equal(1000, second.MaxHp);
    }

    [Fact]
    public void A_kill_is_credited_once_and_counts_no_more_than_he_had()
    {
        var (victim, killer) = (ground.Recruit(), ground.Sender);
        var attributes = victim.GetAttributeManager();
        attributes.SetCurHp(120);
        attributes.ChangeHp(-500, Real, killer, DrillGround.Sid);
        attributes.ChangeHp(-500, Real, killer, DrillGround.Sid);
        attributes.ChangeHp(900, Real, killer);

        Assert.Equal((-380, -120, -120), (victim.CurHp, victim.m_hp_reduce, victim.m_harmValueDic[killer.uID]));
        Assert.Equal((killer.uID, DrillGround.Sid), (victim.m_Foe_Unit._uid, victim.m_Foe_Unit._sid));
        Assert.Equal((1, 1), (killer.m_struckDownCount, killer.m_skillStruckDownCount[DrillGround.Sid]));
    }

    [Fact]
    public void Who_shares_a_life_follows_one_hit_behind_but_does_not_rise_by_it()
    {
        var (soldier, partner) = (ground.Recruit(), ground.Recruit());
        soldier.m_sharedUnit = partner;
        soldier.GetAttributeManager().SetHp(80, 100);
        soldier.GetAttributeManager().ChangeHp(-30, Real);
        Assert.Equal(800, partner.CurHp);

        partner.CurHp = 0;
        soldier.GetAttributeManager().ChangeHp(-10, Real);
        Assert.Equal(0, partner.CurHp);
    }

    [Fact]
    public void Only_harm_can_miss_by_the_dodge_for_its_range_or_by_blindness()
    {
        var attributes = ground.Give(ground.Recruit(), "DodgeBlows(200, 9)").GetAttributeManager();
        var hit = new BattleHarmInfo { Sender = new HitSender(SenderKind.Soldier, Camps.Self, ground.Sender.uID, ground.Sender.tID) };
        Game.Current.Random.Reseed(7);
        Assert.InRange(Misses(WarriorType.Near_Distance_Warrior), 200, 300);
        Assert.Equal(0, Misses(WarriorType.Long_Distance_Warrior));

        ground.Give(ground.Sender, "BlindUnder(B.SBuffType_Burn, 9)");
        Assert.Equal(0, Misses(WarriorType.Long_Distance_Warrior));
        ground.Give(ground.Sender, "Burn(1, 9)");
        Assert.Equal(1000, Misses(WarriorType.Long_Distance_Warrior));

        hit.type = BATTLEFIGHT_TYPE.Assist;
        Game.Current.Random.Reseed(7);
        Assert.Equal(0, Misses(WarriorType.Near_Distance_Warrior));
        Assert.Equal(new RandomSource(7).Unit(), Game.Current.Random.Unit());

        int Misses(WarriorType range)
        {
            hit._uTypeS = (int)range;
            return Enumerable.Range(0, 1000).Count(_ => attributes.UpdateDodgeCount(hit));
        }
    }

    [Fact]
    public void A_limited_life_ends_in_its_step_also_when_that_leaves_exactly_nothing()
    {
        var soldier = ground.Recruit();
        soldier.m_lifeTime = 2 * Time.FixedStep;
        ground.Battle.Steps(1);
        Assert.False(soldier.UnitIsDead());
        ground.Battle.Steps(1);
        Assert.True(soldier.UnitIsDead());
    }

    [Fact]
    public void Scripts_read_back_what_the_stored_forms_keep_and_can_strike()
    {
        InstanceManager.Lua.DoString("function Take(attributes) A = attributes end");
        InstanceManager.Lua.CallFunction("Take", ground.Recruit().GetAttributeManager());
        (string Deed, string Read, double Expected)[] cases =
        [
            ("A:SetCureProCorrect(0.155) A:UpdateCureProCorrect(0.009)", "GetCureProCorrect", 0.15),
            ("A:SetCureProCorrect(-0.155)", "GetCureProCorrect", -0.15),
            ("A:SetBaseAtkSpeed(1.25)", "GetBaseAtkSpeed", 1.2),
            ("A:SetCritHarm(15000) A:SetCritHarm(0)", "GetCritHarm", 1.5),
            ("A:UpdateSpeed(0.2)", "GetSpeed_Update", 1),
            ("A:setDamnationLayers(15)", "getDamnationLayers", 10),
            ("for i = 1, 3 do A:UpdateTipsy(2, 5) end", "GetTipsyLayer", 5),
            ("A:UpdateFocus(1, 2, 3) A:UpdateFocus(9, 10)", "GetFocusValue", 13),
            ("A:SetCurHp(5000)", "GetCurHp", 1000),
            ("A:UpdateHp(0, 0, 0.5, -100, 1000, 2, nil, nil, nil, 0, 0, 0, 0, false)", "GetCurHp", 850),
        ];
        foreach (var (deed, read, expected) in cases)
        {
            ground.Battle.Run(deed);
            Assert.Equal((deed, expected), (deed, Math.Round(Convert.ToDouble(ground.Battle.Ask($"A:{read}()")), 4)));
        }
    }
}
