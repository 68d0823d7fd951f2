/*
 * Sends hits straight into a soldier's queue and checks his health, the notifications and the
 * pooled records behind each hit. Send takes a record from the executor's pool, fills it and
 * queues it; nothing happens to it until the next step of the battle. Most tests compare
 * RecordsInUse before and after, which reveals a record that is kept too long or given back twice.
 */
using GameHost;
using Xunit;

public sealed class SoldierHitTests : IDisposable
{
    private readonly UnitTestBattle ring = new();

    private BattleSkillsLogic Executor => ring.Battle.Logic.m_skillLogic;

    private (int, int, int) RecordsInUse => (Executor.Messages.InUse, Executor.AttributeEffects.InUse, Executor.PeriodicEffects.InUse);

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Hit_queues_are_processed_in_order_including_new_hits_and_release_each_record_once()
    {
        var (soldier, attacker) = (Witness(), Witness());
        ring.Steps(2);
        var before = RecordsInUse;
        // Queues one more hit while the queue is being worked through. It must still count in the
        // same step.
        soldier.OnDodge = () => Send(soldier, -7, attacker);
        // The correction of -10 makes this hit miss, so its 500 is absent from the final health
        // and its effects must be released undelivered.
        Send(soldier, -500, attacker, withEffects: true)
            .With(clumsy => (clumsy._uTypeS, clumsy._hitRateCorrect) = ((int)WarriorType.Near_Distance_Warrior, -10f));
        Send(soldier, -100, attacker);
        Send(soldier, 30, attacker);

        ring.Steps(1);

        // The three hits that land add up to -100 + 30 - 7 = -77. Only the two harmful ones notify
        // the soldier and the attacker.
        Assert.Equal(UnitTestBattle.Hp - 100 + 30 - 7, soldier.CurHp);
        Assert.Equal(["dodged", "hit", "hit"], soldier.Notifications);
        Assert.Equal(["harmed", "harmed"], attacker.Notifications);
        Assert.Empty(soldier.FightInfo);
        Assert.Equal(before, RecordsInUse);
    }

    [Fact]
    public void Undelivered_hits_release_their_effects()
    {
        var soldier = Witness();
        ring.Steps(2);
        var before = RecordsInUse;
        soldier.m_Invincible = true;
        // Four ways for a queued hit to end unused: a step while invincible, two kinds of reset,
        // and direct removal.
        Action[] ends = [() => ring.Steps(1), soldier.ReSetData, () => soldier.ClearUnitData(), () => soldier.RemoveOneFightInfo(0)];
        foreach (var end in ends)
        {
            Send(soldier, -100, null, withEffects: true);
            end();
            Assert.Equal((UnitTestBattle.Hp, before), (soldier.CurHp, RecordsInUse));
        }
    }

    [Fact]
    public void Pooled_soldiers_hold_and_accept_no_hits()
    {
        var soldier = Witness();
        ring.Steps(2);
        var before = RecordsInUse;
        // A running effect holds records too, so withdrawal has to release both this and the
        // queued hit.
        ring.ApplyEffect(soldier, soldier, SAttribute.ATK, Identifiers.Fury_Sign, seconds: 9f);
        Send(soldier, -100, null, withEffects: true);

        ring.Battle.Director.Withdraw_A_War(soldier.tID, SceneName.Battle);
        Assert.Equal(before, RecordsInUse);
        Send(soldier, -100, null, withEffects: true);
        Assert.Equal(before, RecordsInUse);
    }

    /// <summary>
    /// Withdrawn soldiers wait below the field. If they still searched for targets, they would affect the results of the others' searches.
    /// </summary>
    [Fact]
    public void Withdrawn_soldiers_stop_moving()
    {
        var soldier = Witness();
        soldier.CurTargetUnit = ring.AddDummy(z: 30f);
        soldier.Steering.OpenAIFindPath(MoveType.Normal_Move);
        ring.Steps(5);
        // Shows that he really was walking, or standing still after withdrawal would mean nothing.
        Assert.NotEqual(0f, soldier.Position.Z);

        ring.Battle.Director.Withdraw_A_War(soldier.tID, SceneName.Battle);
        var parked = soldier.Position;
        ring.Steps(5);

        Assert.Equal(parked, soldier.Position);
    }

    [Theory]
    [InlineData(Harm_Type.Physics, 30)]
    [InlineData(Harm_Type.Magic, 0)]
    public void Life_steal_applies_to_physical_hits(Harm_Type type, int stolen)
    {
        var soldier = Witness();
        soldier.CurHp = 500;
        soldier.mPhySuckBloodPercent = 10;
        soldier.mPhySuckBloodValue = 5;

        // Harm is passed as a negative number. Of 250 physical damage, 10% is 25, and the fixed 5
        // makes 30.
        soldier.DamageCallback(-250, soldier.GetInitiativenessManager().GetCommonSkill()!._sid, ring.AddDummy(), SBuffType.Nothing, type);

        Assert.Equal(500 + stolen, soldier.CurHp);
    }

    [Fact]
    public void Time_since_the_first_hit_uses_battle_time()
    {
        var soldier = Witness();
        Assert.False(soldier.CheckGetHurtOnTime(2, 0f));
        Send(soldier, -300, null);
        ring.Steps(1);
        Assert.False(soldier.CheckGetHurtOnTime(2, 31f));

        ring.Steps(149);
        // The hit landed in the first step. After 149 more it still lies within the limit of 2,
        // and one step later it no longer does.
        Assert.True(soldier.CheckGetHurtOnTime(2, 30f));
        ring.Steps(1);
        Assert.False(soldier.CheckGetHurtOnTime(2, 30f));
    }

    private RecordingUnit Witness() => (RecordingUnit)ring.AddSoldier(nameof(RecordingUnit));

    /// <summary>
    /// The sign of hp decides between harm and help. The queue keeps the returned object itself, so
    /// a test can still change it before the next step.
    /// </summary>
    private BattleHarmInfo Send(CUnit receiver, int hp, CUnit? sender, bool withEffects = false)
    {
        var hit = Executor.GetHarmInfoPrefabToPool();
        (hit.hp, hit.type) = (hp, hp < 0 ? BATTLEFIGHT_TYPE.Harm : BATTLEFIGHT_TYPE.Assist);
        hit.Sender = sender is null ? default : ((SkillCasterRef)sender).Sender;
        if (withEffects)
        {
            hit.attributeList.Add(Executor.GetAttributePrefabToPool());
            hit.sequelaeList.Add(Executor.GetSequelaePrefabToPool());
        }
        receiver.ReceiveOneFightInfo(hit);
        return hit;
    }
}
