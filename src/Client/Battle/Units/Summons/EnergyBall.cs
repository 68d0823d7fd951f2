using Engine;

namespace GameHost;

/// <summary>The executor's record of one summoned skill object. The object gives it back when it ends.</summary>
public sealed class EnergyBall : PooledRecord
{
    /// <summary>The battle pool that the objects come from.</summary>
    public const string PoolName = "summon";

    public SceneObject? _object;
    public int _sid;
    public CSummon? _summonScript;

    protected internal override void Reset() => (_object, _sid, _summonScript) = (null, 0, null);
}
