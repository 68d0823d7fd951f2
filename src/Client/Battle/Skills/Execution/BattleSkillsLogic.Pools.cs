namespace GameHost;

/// <summary>Pools of the records that hits consist of, sized for an ordinary battle.</summary>
public partial class BattleSkillsLogic
{
    public RecordPool<BattleHarmInfo> Messages { get; } = new(300);

    public RecordPool<BattleFightInfo_Attribute> AttributeEffects { get; } = new(300);

    public RecordPool<BattleFightInfo_Sequelae> PeriodicEffects { get; } = new(100);

    public RecordPool<EnergyBall> EnergyBalls { get; } = new(20);

    /// <summary>
    /// Enlarges the pools of hit messages and attribute effects for a battle with this many soldiers: a single spell can hit all of them in
    /// one step and leave two effects on each.
    /// </summary>
    public void ReserveFor(int soldierCount)
    {
        Messages.Reserve(soldierCount);
        AttributeEffects.Reserve(2 * soldierCount);
    }

    /// <summary>Acquires a blank hit message from the pool.</summary>
    public BattleHarmInfo GetHarmInfoPrefabToPool() => Messages.Acquire();

    /// <summary>Returns a message to the pool, but not its effects, which now belong to the receiver's buffs.</summary>
    public bool ReturnHarmInfoPrefabToPool(BattleHarmInfo message) => Messages.Return(message);

    /// <summary>
    /// Returns the status effects in a hit message to their pools. Used for messages that are dropped without being processed. The caller
    /// must still return the message itself.
    /// </summary>
    public void ReturnEffectsOf(BattleHarmInfo message)
    {
        foreach (var effect in message.attributeList)
            AttributeEffects.Return(effect);
        foreach (var effect in message.sequelaeList)
            PeriodicEffects.Return(effect);
        message.attributeList.Clear();
        message.sequelaeList.Clear();
    }

    /// <summary>Acquires a blank attribute effect from the pool.</summary>
    public BattleFightInfo_Attribute GetAttributePrefabToPool() => AttributeEffects.Acquire();

    public bool ReturnAttributePrefabToPool(BattleFightInfo_Attribute effect) => AttributeEffects.Return(effect);

    /// <summary>Acquires a blank periodic effect from the pool.</summary>
    public BattleFightInfo_Sequelae GetSequelaePrefabToPool() => PeriodicEffects.Acquire();

    public bool ReturnSequelaePrefabToPool(BattleFightInfo_Sequelae effect) => PeriodicEffects.Return(effect);

    /// <summary>Acquires a record together with a skill object from the battle's pools. The object is null when they have none.</summary>
    public EnergyBall GetEnergyBallPrefabToPool()
    {
        var ball = EnergyBalls.Acquire();
        ball._object = BattlePrefabManager.Instance.GetBattlePoolObject(EnergyBall.PoolName);
        ball._summonScript = ball._object?.Get<CSummon>();
        return ball;
    }

    public bool ReturnEnergyBallPrefabToPool(EnergyBall ball)
    {
        if (ball._object is { IsDestroyed: false } carrier)
            BattlePrefabManager.Instance.ReturnBattleObjectToPool(EnergyBall.PoolName, carrier, false);
        return EnergyBalls.Return(ball);
    }
}
