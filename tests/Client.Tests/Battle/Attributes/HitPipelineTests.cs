/*
 * Sends single hits and heals to soldiers of a battle that stays in deployment, and checks the
 * amount that is really applied. Most tests take a fresh soldier, prepare its attributes or
 * effects, and call ChangeHp or UpdateHp, whose result is the signed change after all modifiers:
 * negative for damage, positive for healing. Others follow a hit further, into shields, kill
 * credit, linked units, misses and the Lua scripts that use the same methods.
 */
using Engine;
using GameHost;
using Xunit;
using static GameHost.Harm_Type;

public sealed class HitPipelineTests : IDisposable
{
    private const int WeaponSkill = 90001000;
    private const Harm_Type Physics = Harm_Type.Physics;

    /// <summary>
    /// xUnit creates the class anew for every test case, so changes to the sender, the commander or
    /// the battle's logic do not reach the next test.
    /// </summary>
    private readonly EffectTestBattle battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Each_damage_modifier_changes_the_hit_as_expected()
    {
        // Both camps field corps 101, so the sender's kind serves as attacker and defender in the
        // counter cases. These write to the battle's logic, which outlives a case, so their order
        // matters: the 50 percent still holds when the reverse 20 arrives, and 150 * 0.8 gives
        // 120.
        var (logic, kind) = (battle.Logic, battle.Sender.m_numbering);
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
            // A fresh soldier keeps one case's attributes out of the next. Each case uses up a
            // recruit, and the queue throws when it is empty, so the enemy corps limit the length
            // of the table.
            var attributes = battle.TakeFreshSoldier().GetAttributeManager();
            prepare(attributes);
            // The name stands on both sides so that a failure tells which case it was. The value 1
            // for nTypeS makes the hit a near one, which is why only the defence against the near
            // counts. Heals are reported in full even at full health.
            Assert.Equal((name, applied), (name, attributes.ChangeHp(asked, type, battle.Sender, nTypeS: 1)));
        }

        static void Guard(AttributeManager attributes)
        {
            // With 100 HP left, a hit of 150 would kill and one of 99 would not, which separates
            // the guarded case from the unguarded one.
            attributes.SetCurHp(100);
            attributes.SetDeadlyStruct_Deadly(1);
            attributes.SetDeadlyStruct_Value(50);
        }

        void Suppress()
        {
            // Counters left by the cases before would distort the result. Without them, the 30 of
            // the sender's camp less the 5 of the receiver's agrees with the expected 25 percent
            // more.
            logic.ProfessionalRestraintDic.Clear();
            logic.ProfessionalBeRestraintDic.Clear();
            (logic.CorpsDespicableData[CampIds.Self], logic.CorpsDespicableData[CampIds.Enemy]) = (new(30f, 90f), new(70f, 5f));
        }
    }

    [Theory]
    [InlineData(0f, false)]
    [InlineData(-10f, false)]
    [InlineData(10f, true)]
    public void Leaders_show_the_counter_sign_only_when_it_applies(float percent, bool isShown)
    {
        battle.Logic.UpdateProfessionalRestraintDic(battle.Sender.m_numbering, battle.Sender.m_numbering, percent);
        // The sender was chosen among the ordinary soldiers, so it has to be made a leader before
        // the hit.
        battle.Sender.m_leader = 1;
        battle.TakeFreshSoldier().GetAttributeManager().ChangeHp(-100, Physics, battle.Sender, nTypeS: 1);
        Assert.Equal(isShown, battle.Sender.Owner.Subtree().Any(part => part.Name.StartsWith("FX_UI_Restrain_CN")));
    }

    [Fact]
    public void Weapon_skills_without_a_commander_respect_privileges_and_resistance()
    {
        BattlePrivilegeBuffManager.Instance.InitData(BattlePrivilegeBuffType.EArtifactHarmAdd, 3f, CampIds.Self);
        BattlePrivilegeBuffManager.Instance.InitData(BattlePrivilegeBuffType.EArtifactHarmReduce, 0.5f, CampIds.Enemy);
        var attributes = battle.Apply(battle.TakeFreshSoldier(), "ReduceWeaponHarm(50, 9), Stacking(0, ReduceWeaponHarm(30, 9))")
            .GetAttributeManager();
        // The two hits differ only in their skill id, so the change from -100 to -25 comes from
        // the rules for weapon skills alone.
        Assert.Equal(-25, attributes.ChangeHp(-100, Magic, sid: WeaponSkill));
        Assert.Equal(-100, attributes.ChangeHp(-100, Magic, sid: EffectTestBattle.Sid));
    }

    [Fact]
    public void Commander_intelligence_increases_spells_and_true_heals()
    {
        var commander = battle.Logic.GetHeroScript(CampIds.Self)!;
        commander.SetLordStruct_Info(0f, 0f, nIntelligence: 500f, 0f);
        var attributes = battle.TakeFreshSoldier().GetAttributeManager();
        attributes.SetLordStruct_Info(0f, 0f, 0f, mdef: 100f);
        // The receiver's magic defence holds the spell at 182, while the heal doubles to 200 and
        // true damage gains nothing. The heal counts in full although only 182 HP were missing.
        Assert.Equal((-182, 200, -100), (Cast(-100, Magic), Cast(100, Real), Cast(-100, Real)));

        int Cast(int offset, Harm_Type type)
        {
            // UpdateHp writes the applied amount back into offset, which is how Cast gets its
            // result.
            attributes.UpdateHp(0f, 0f, 0f, ref offset, 1000, type, null, commander, null, WeaponSkill, 0, SBuffType.Nothing, 0f, false);
            return offset;
        }
    }

    [Fact]
    public void Unique_skill_passives_boost_only_the_unique_skill()
    {
        battle.Sender.GetAttributeManager().SetMagicUniqueSkillPercent(50f);
        // The 50 percent alone does nothing; it takes effect only once the passive is in the
        // sender's tree.
        Assert.Equal(-100, Hit(10501100));
        battle.Sender.GetPassivenessManager().GetPassivitySkillTreeDic()[55003900] = new();
        // The other two ids resemble the unique skill's, one lacking a digit and one differing in
        // the last, and must not get the bonus.
        Assert.Equal((-150, -100, -100), (Hit(10501100), Hit(1501100), Hit(10501101)));

        int Hit(int sid) => battle.TakeFreshSoldier().GetAttributeManager().ChangeHp(-100, Real, battle.Sender, sid);
    }

    [Fact]
    public void Scripts_can_name_effect_keys_and_receive_the_applied_amount()
    {
        var attributes = battle.Apply(battle.TakeFreshSoldier(), "Shield(30, 9)").GetAttributeManager();
        // Deleting an unknown key must leave the shield of 30 in place, so 100 damage becomes 70.
        // Keys must come back exactly as set: nil stays nil, and "05/7/10" does not turn into
        // "5/7/10".
        battle.Battle.Run("""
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
        Assert.Equal(true, battle.Battle.Evaluate("Applied == -70"));
        Assert.Equal("nil glow 5/7/10 05/7/10 5/7/10/3", battle.Battle.Evaluate("Keys"));
    }

    [Fact]
    public void Shields_are_consumed_oldest_first_and_end_their_effects()
    {
        var soldier = battle.TakeFreshSoldier();
        Array.ForEach(["Shield(30, 9)", "Shield(50, 9)", "Shield(40, 9)"], shield => battle.Apply(soldier, shield));
        // True damage passes the shields by and uses none of them up.
        Assert.Equal(-10, Hit(-10, Real));
        Assert.Equal(0, Hit(-30, Physics));
        // The new shield arrives after the first one is spent and must still be used last. The
        // next hit of 60 takes the whole 50 and 10 of the 40, which leaves 30 and 5.
        battle.Apply(soldier, "Shield(5, 9)");
        Assert.Equal(0, Hit(-60, Magic));
        Assert.Equal([30, 5], soldier.mShieldDataDic.Values.Select(shield => shield.m_shield_Value));
        // One step lets the effects of the two spent shields end. The remaining 35 points then
        // turn 100 damage into 65.
        battle.RunEffects(soldier, 0.02f);
        Assert.Equal(2, soldier.GetBufferManager().GetAttributeNum(SAttribute.Shield_Real));
        Assert.Equal(-65, Hit(-100, Physics));

        int Hit(int offset, Harm_Type type) => soldier.GetAttributeManager().ChangeHp(offset, type);
    }

    [Fact]
    public void Detached_shields_do_not_write_to_reused_records()
    {
        var first = battle.Apply(battle.TakeFreshSoldier(), "Instant(S.Shield_Real, { offset = 50 })");
        // Two steps let the instant effect end while its shield of 50 stays, so the next effect
        // may take over its record.
        battle.RunEffects(first, 0.04f);
        var second = battle.Apply(battle.TakeFreshSoldier(), "Strengthen(S.MaxHpChange, 10, 1)");
        Assert.Equal(0, first.GetAttributeManager().ChangeHp(-40, Physics));
        battle.RunEffects(second, 1.1f);
        // If the hit on the first soldier's shield had changed the second one's record, taking
        // back the 10 would not lead to exactly 1000.
        Assert.Equal(1000, second.MaxHp);
    }

    [Fact]
    public void Kills_are_credited_once_with_at_most_the_remaining_health()
    {
        var (victim, killer) = (battle.TakeFreshSoldier(), battle.Sender);
        var attributes = victim.GetAttributeManager();
        attributes.SetCurHp(120);
        attributes.ChangeHp(-500, Real, killer, EffectTestBattle.Sid);
        // The victim is already dead here. Neither this hit nor the heal after it may change its
        // health, the credited harm or the kill counts.
        attributes.ChangeHp(-500, Real, killer, EffectTestBattle.Sid);
        attributes.ChangeHp(900, Real, killer);

        // Health falls to 120 - 500 = -380, but only the 120 that were left count as harm done.
        Assert.Equal((-380, -120, -120), (victim.CurHp, victim.m_hp_reduce, victim.m_harmValueDic[killer.uID]));
        Assert.Equal((killer.uID, EffectTestBattle.Sid), (victim.m_Foe_Unit._uid, victim.m_Foe_Unit._sid));
        Assert.Equal((1, 1), (killer.m_struckDownCount, killer.m_skillStruckDownCount[EffectTestBattle.Sid]));
    }

    [Fact]
    public void Linked_units_take_shared_damage_one_hit_later_but_no_healing()
    {
        var (soldier, partner) = (battle.TakeFreshSoldier(), battle.TakeFreshSoldier());
        soldier.m_sharedUnit = partner;
        soldier.GetAttributeManager().SetHp(80, 100);
        soldier.GetAttributeManager().ChangeHp(-30, Real);
        // The partner follows the share lost before this hit: 80 of 100 HP puts it at 800 of 1000.
        // The 30 points of this hit would show only with the next one.
        Assert.Equal(800, partner.CurHp);

        // The soldier now has half its health, so matching the shares would raise the partner from
        // 0 to 500. That would be healing and must not happen.
        partner.CurHp = 0;
        soldier.GetAttributeManager().ChangeHp(-10, Real);
        Assert.Equal(0, partner.CurHp);
    }

    [Fact]
    public void Only_harmful_hits_can_miss_by_dodge_or_blindness()
    {
        var attributes = battle.Apply(battle.TakeFreshSoldier(), "DodgeMelee(200, 9)").GetAttributeManager();
        var sender = new HitSenderRef(HitSenderKind.Soldier, CampIds.Self, battle.Sender.uID, battle.Sender.tID);
        var hit = new BattleHarmInfo { Sender = sender };
        // The seed makes the count repeatable. The range lies around 250, a chance of 0.25 for a
        // dodge of 200.
        Game.Current.Random.Reseed(7);
        Assert.InRange(Misses(WarriorType.Near_Distance_Warrior), 200, 300);
        Assert.Equal(0, Misses(WarriorType.Long_Distance_Warrior));

        battle.Apply(battle.Sender, "BlindWhileAffected(B.SBuffType_Burn, 9)");
        // Blindness depends on the burn, so the sender still hits until it burns, and then misses
        // every time.
        Assert.Equal(0, Misses(WarriorType.Long_Distance_Warrior));
        battle.Apply(battle.Sender, "Burn(1, 9)");
        Assert.Equal(1000, Misses(WarriorType.Long_Distance_Warrior));

        hit.type = BATTLEFIGHT_TYPE.Assist;
        Game.Current.Random.Reseed(7);
        Assert.Equal(0, Misses(WarriorType.Near_Distance_Warrior));
        // A helpful hit must not even draw a random number: after 1000 of them, the next draw is
        // still the first one of seed 7.
        Assert.Equal(new RandomSource(7).NextFraction(), Game.Current.Random.NextFraction());

        int Misses(WarriorType range)
        {
            hit._uTypeS = (int)range;
            return Enumerable.Range(0, 1000).Count(_ => attributes.UpdateDodgeCount(hit));
        }
    }

    [Fact]
    public void Limited_life_times_run_only_in_the_fight_and_end_in_the_exact_step()
    {
        var soldier = battle.TakeFreshSoldier();
        soldier.m_lifeTime = 2 * Time.FixedStep;
        // These three steps exceed the life time of two, but deployment does not count. In the
        // fight, the soldier lives through the first step and dies in the second.
        battle.Battle.Steps(3);
        battle.Battle.Fight().Steps(1);
        Assert.False(soldier.UnitIsDead());
        battle.Battle.Steps(1);
        Assert.True(soldier.UnitIsDead());
    }

    [Fact]
    public void Scripts_can_read_stored_values_and_deal_damage()
    {
        InstanceManager.Lua.DoString("function Take(attributes) A = attributes end");
        // Keeping the attributes in the global A lets the later chunks reach them. All cases share
        // this one soldier, so the last starts from the 1000 HP to which the one before it was
        // capped, and 100 * 1.5 leaves 850.
        InstanceManager.Lua.CallFunction("Take", battle.TakeFreshSoldier().GetAttributeManager());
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
        foreach (var (change, read, expected) in cases)
        {
            battle.Battle.Run(change);
            // Rounding to four decimals hides the float noise of values such as 0.15, yet still
            // shows a digit that the store should have cut off, such as the 0.005 of 0.155.
            Assert.Equal((change, expected), (change, Math.Round(Convert.ToDouble(battle.Battle.Evaluate($"A:{read}()")), 4)));
        }
    }
}
