namespace GameHost;

/// <summary>The records of hits. The sizes are those with which an ordinary battle gets by.</summary>
public partial class BattleSkillsLogic
{
    public RecordPool<BattleHarmInfo> Messages { get; } = new(300);

    public RecordPool<BattleFightInfo_Attribute> AttributeEffects { get; } = new(300);

    public RecordPool<BattleFightInfo_Sequelae> PeriodicEffects { get; } = new(100);

    public RecordPool<EnergyBall> EnergyBalls { get; } = new(20);

    /// <summary>A great battle needs more: a spell can hit everybody in one step, and leave each with two effects.</summary>
    public void ReserveFor(int soldiers)
    {
        Messages.Reserve(soldiers);
        AttributeEffects.Reserve(2 * soldiers);
    }

    public BattleHarmInfo GetHarmInfoPrefabToPool() => Messages.Acquire();

    /// <summary>Takes the message back without its effects, which the receiver's buffs have taken over.</summary>
    public bool ReturnHarmInfoPrefabToPool(BattleHarmInfo message) => Messages.Return(message);

    /// <summary>Takes back the effects of a message that nobody will work off. The message stays with its holder.</summary>
    public void ReturnEffectsOf(BattleHarmInfo message)
    {
        foreach (var effect in message.attributeList)
            AttributeEffects.Return(effect);
        foreach (var effect in message.sequelaeList)
            PeriodicEffects.Return(effect);
        message.attributeList.Clear();
        message.sequelaeList.Clear();
    }

    public BattleFightInfo_Attribute GetAttributePrefabToPool() => AttributeEffects.Acquire();

    public bool ReturnAttributePrefabToPool(BattleFightInfo_Attribute effect) => AttributeEffects.Return(effect);

    public BattleFightInfo_Sequelae GetSequelaePrefabToPool() => PeriodicEffects.Acquire();

    public bool ReturnSequelaePrefabToPool(BattleFightInfo_Sequelae effect) => PeriodicEffects.Return(effect);

    /// <summary>The entry comes with an object from the battle's pools, if those have one.</summary>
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
