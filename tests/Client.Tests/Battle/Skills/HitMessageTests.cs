/*
 * Examines the hit messages that effect units produce, from the choice of receivers to the values,
 * keys and passives written into the records. The tests build an effect with Harm, turn it into a
 * message with Message and read its fields, mostly without letting a battle run. Marks, positions,
 * health and learned passives are set beforehand, because the message is computed from the state
 * at that moment. Messages and their records come from the pools of Executor, whose counts and
 * double returns are checked too.
 */
using System.Numerics;
using GameHost;
using Xunit;

/// <summary>
/// Passive 1 adds a stun and a bleed to hits. Passive 2 has two results bound to a health share of
/// 0.5, so it shows once the target's health has been lowered.
/// </summary>
public sealed class HitMessageTests() : SkillTestBattle("""
    local Result = Kinds.PassiveResultsType
    PassiveSkill(1, { results = { OnEveryHit { Stun(1), Bleed(10, 3) } } })
    PassiveSkill(2, { results = {
      { prType = Result.Result_ADD_HARM_By_Hp, percent_c = 0.5, compare_c = -1, effect = Strike({ Harm(30) }, { atk = 7 }) },
      { prType = Result.Result_ADD_ATK_HARM_OPP, percent = 20, percent_c = 0.5, compare_c = -1 },
    } })
    """)
{
    /// <summary>
    /// GiveMarks puts this mark on units; Mark + 1 serves as a mark that they lack.
    /// </summary>
    private const int Mark = (int)Identifiers.Fury_Sign;

    [Fact]
    public void Hit_messages_identify_the_sender_and_harm_never_heals()
    {
        var hero = Battle.Logic.GetHeroScript(CampIds.Enemy)!;
        Assert.Equal(-10, Message(Harm()).hp);
        Assert.Equal(0, Message(Help()).hp);
        Assert.Same(Sender, Message(Harm(entries: new SattributeData())).attributeList[0].Sender.FindUnit(Battle.Logic));
        Assert.Same(hero, Message(Harm(), hero).Sender.FindHero(Battle.Logic));
        // A reference made from a camp alone leads to neither a unit nor a hero.
        var ofCamp = Message(Harm(), SkillCasterRef.OfCamp(CampIds.Self)).Sender;
        Assert.Equal((null, null, 0), (ofCamp.FindUnit(Battle.Logic), ofCamp.FindHero(Battle.Logic), ofCamp.Camp));

        // Blindness leaves the common attack without receivers, while the separately built effect
        // still finds its target.
        Sender.m_blind = true;
        var blow = Sender.GetInitiativenessManager().GetCommonSkill()._battleSkillInfoVec![0];
        Assert.Empty(FindReceivers(blow, Foes[0]));
        Assert.Single(FindReceivers(Harm(), Foes[0]));
    }

    [Fact]
    public void Chances_are_rolled_per_entry_and_windows_once_per_list()
    {
        static SattributeData Window(int id, float min, float max) => new() { _attributesid = id, _randomMin = min, _randomMax = max };
        var effect = Harm(ScopeType.Single, new() { _attributesid = 9, _probability = 0.3f }, Window(1, 0, 30), Window(2, 30, 99));
        // The twin has the same seed as the game's generator, so it predicts the rolls as long as
        // both draw in the same order: one window roll, then one chance roll per hit. A single
        // additional draw in the game would shift all later hits. A window roll of 30 belongs to
        // the second entry, since the upper bound of the first is exclusive.
        var twin = new Engine.RandomSource(4);
        Engine.Game.Current.Random.Reseed(4);

        for (var hit = 0; hit < 1000; hit++)
        {
            var (window, chance) = (twin.Range(0, 99), twin.Range(0, 100));
            int[] expected = [.. chance <= 30 ? [9] : Array.Empty<int>(), window < 30 ? 1 : 2];
            Assert.Equal(expected, Message(effect).attributeList.Select(record => (int)record._attributeid));
        }
    }

    [Fact]
    public void Effect_entries_apply_only_when_their_conditions_are_met()
    {
        Place(Sender, 0, 0);
        Place(Foes[0], 0, 1, heading: 170);
        // Two layers satisfy a plain need for the mark but not _conditionLayers = 3. The foe's
        // heading of 170 puts the measured angle within 0 to 30 and outside 150 to 180.
        GiveMarks(Foes[0], 2);
        (SattributeData Entry, bool Applies)[] cases =
        [
            (new() { _minAngle = 0, _maxAngle = 30 }, true), (new() { _minAngle = 150, _maxAngle = 180 }, false),
            (new() { _needSender = 1 }, false), (new() { _needSender = 2 }, true),
            (new() { _needMainTarget = 1 }, false), (new() { _needMainTarget = 2 }, true),
            (new() { _conditionUid = 7 }, true), (new() { _conditionUid = 8 }, false),
            (new() { _needIdentifiers = Mark }, false), (new() { _needIdentifiers = Mark, _conditionTarget = 1 }, true),
            (new() { _needIdentifiers = Mark + 1, _conditionTarget = 2 }, true),
            (new() { _needIdentifiers = Mark, _conditionTarget = 1, _conditionLayers = 3 }, false),
            (new() { _needNoIdentifiers = Mark, _conditionTarget = 1 }, false),
            (new() { _sNeedIdentifiers = Mark, _rNeedIdentifiers = Mark }, false),
        ];
        // Each entry gets a message of its own, so one case cannot influence another; an entry
        // that fails its condition leaves no record.
        Assert.All(cases, c => Assert.Equal(c.Applies, Message(Harm(entries: c.Entry)).attributeList.Count == 1));
    }

    [Fact]
    public void Effect_values_scale_with_mark_layers_and_conditions()
    {
        var effect = Harm(entries: new SattributeData
        {
            _percent = 5f,
            Offset = 3,
            _time = 2f,
            _needIdentifiers = Mark,
            _conditionTarget = 1,
            _harmMultipleRateByLayers = 1,
            _addValueCondType = (int)AddValueConditionType.NeedIdentifiers,
            _addValueCondValue1 = Mark + 1,
            _addPercentValue = 50f,
            _addOffsetValue = 30f,
            _addTimeValue = 1f,
        });
        (float, int, float) Values() => Message(effect).attributeList.Select(r => (r._percent, r._offset, r._time)).Single();
        // Four layers turn 5 percent into 20 and the offset 3 into 12, while the time stays at 2.
        // The added values do not count yet, because the foe lacks Mark + 1.
        GiveMarks(Foes[0], 4);
        Assert.Equal((20f, 12, 2f), Values());
        // Naming a mark the foe does have meets the condition: 20 grows by 50 percent to 30, 12 by
        // 30 percent to 15.6, cut to 15, and the time rises by 1 to 3.
        effect._sattributeData![0]._addValueCondValue3 = Mark;
        Assert.Equal((30f, 15, 3f), Values());
    }

    [Fact]
    public void Stacking_effects_share_a_key_and_others_get_unique_keys()
    {
        var effect = Harm(ScopeType.Single, new() { _attributesid = 10, _additive_s = 1 }, new() { _attributesid = 10 });
        effect._sequelaeData = [new() { _sequelaeid = 10 }];
        StatusEffectKey[] Keys() =>
            Message(effect) is var m ? [m.attributeList[0]._key, m.attributeList[1]._key, m.sequelaeList[0]._key] : [];

        // Two messages give six keys. The entry with _additive_s repeats its key at positions 0
        // and 3, and the other four are unique, which leaves five distinct ones.
        StatusEffectKey[] keys = [.. Keys(), .. Keys()];

        Assert.Equal((new StatusEffectKey(5, 7, 10), 5), (keys[3], keys.Distinct().Count()));
    }

    [Fact]
    public void Passives_bound_to_an_effect_unit_add_to_its_hits()
    {
        var effect = Harm();
        effect._passivenessList = [1, 2];
        // Listing passives on the effect is not enough; the sender must have learned them.
        Assert.Empty(Message(effect).attributeList);

        Sender.GetPassivenessManager().AddOnePassivitySkill(1, 1);
        Sender.GetPassivenessManager().AddOnePassivitySkill(2, 1);
        var message = Message(effect);
        Assert.Equal((-10, 1), (message.hp, message.sequelaeList.Count));
        Assert.Equal(SAttribute.Faint, Assert.Single(message.attributeList)._attributeid);

        // Low health brings in passive 2: the 10 of the effect and the 7 of its strike's atk make
        // 17. The message checked is the second one sent after the change.
        Foes[0].GetAttributeManager().SetCurHp(100);
        Message(effect);
        message = Message(effect);
        Assert.Equal(-17, message.hp);
        Assert.Equal(
            [SAttribute.Faint, SAttribute.HP_With_ATK, SAttribute.UpdateSenderStatus],
            message.attributeList.Select(r => r._attributeid));
        Assert.Equal(0.4f, message._additionalDamagePercent_Phy, 1e-5f);
        Assert.Equal(0.2f, message.attributeList[0]._additionalDamagePercent_Phy, 1e-5f);
    }

    [Fact]
    public void Camp_bonuses_strengthen_their_follow_up()
    {
        var effect = Harm();
        effect._uidExtData = [Harm(entries: new SattributeData())];
        effect._uidExtData[0]._uidExtType = (int)UidExtType.UidExtType_HellCorpsBuff;
        var demon = Battle.Soldiers(Camp.Self).First(unit => (Army_Race)unit.GetAttributeManager().GetRace() == Army_Race.Army_Hell);
        Assert.Empty(Message(effect, demon).attributeList);

        // A bonus of 0.15 appears as 15 percent, and just for the demon: the default sender's
        // message stays without the follow-up even with the bonus set.
        BattlePrivilegeBuffManager.Instance.InitData(BattlePrivilegeBuffType.EHellCorpsBuff, 0.15f, CampIds.Self);

        Assert.Equal(15f, Assert.Single(Message(effect, demon).attributeList)._percent);
        Assert.Empty(Message(effect).attributeList);
    }

    [Fact]
    public void Hit_records_are_released_once_and_warm_pools_do_not_allocate()
    {
        Foes.ForEach(foe => Place(foe, 1, 1));
        var effect = Harm(ScopeType.Part, new SattributeData { _probability = 1f });
        (effect._radius, effect._passivenessList) = (2f, [1]);
        Sender.GetPassivenessManager().AddOnePassivitySkill(1, 1);
        // Twenty volleys hold 480 messages, so 24 receivers per volley, with two attribute records
        // (the entry and the stun) and one bleed per message. The byte count is taken before the
        // assertion, which may allocate memory itself, and the messages are given back before the
        // next round.
        long AllocatedByVolley()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            EvaluatePassives();
            for (var i = 0; i < 20; i++)
                Executor.Skill_Logic_IE(Foes[0], Vector3.One, effect, Sender);
            var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            Assert.Equal((480, 960, 480), InUse());
            ForgetMessages();
            return allocated;
        }
        (int, int, int) InUse() => (Executor.Messages.InUse, Executor.AttributeEffects.InUse, Executor.PeriodicEffects.InUse);

        // The first rounds let the pools grow to the size a round needs; after that a round must
        // allocate nothing at all.
        for (var warmUp = 0; warmUp < 3; warmUp++)
            AllocatedByVolley();
        Assert.Equal(0, AllocatedByVolley());
        Assert.Equal((0, 0, 0), InUse());

        var message = Executor.GetHarmInfoPrefabToPool();
        Assert.True(Executor.ReturnHarmInfoPrefabToPool(message));
        Assert.False(Executor.ReturnHarmInfoPrefabToPool(message));
        Assert.Contains("returned to its pool twice", Assert.Single(Battle.TakeErrors()));
        // Had the second return put the message into the pool again, these two calls would hand
        // out the same object.
        Assert.NotSame(Executor.GetHarmInfoPrefabToPool(), Executor.GetHarmInfoPrefabToPool());
    }

    [Fact]
    public void Chain_link_copies_are_scaled_and_truncated()
    {
        var effect = Harm(entries: new SattributeData { _percent = 3f, Offset = -10 });
        effect.Atk = 101;

        // The link adds a fifth to atk and offset and drops the fraction: 101 becomes 121.2 and
        // then 121, and -10 becomes -12. The percentage stays at 3, and the source effect keeps
        // its own offset, so the entries must be copied.
        var link = BattleSkillsLogic.TransformPercentBattleSkillInfo(effect, 0.2f);

        Assert.Equal((5, 121, 3f, -12), (link._sid, link.Atk.v, link._sattributeData![0]._percent.v, link._sattributeData[0].Offset.v));
        Assert.Equal(-10, effect._sattributeData![0].Offset.v);
    }

    /// <summary>
    /// Delivers one message per layer, so the mark stacks up to the requested number; the time of
    /// 99 keeps it from running out during a test.
    /// </summary>
    private void GiveMarks(CUnit unit, int layers)
    {
        var mark = new SattributeData { _attributesid = (int)SAttribute.ATK, _identifiers = Mark, _reset = 1, _time = 99f };
        for (var i = 0; i < layers; i++)
            unit.GetBufferManager().UpdateFightInfoDetail_Attribute(Message(Harm(entries: mark)));
    }
}
