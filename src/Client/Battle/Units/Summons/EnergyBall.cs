using Engine;

namespace GameHost;

/// <summary>The skill executor's record of a summoned skill object, which returns it when its life ends.</summary>
public sealed class EnergyBall : PooledRecord
{
    /// <summary>Name of the object pool that provides skill objects, such as totems.</summary>
    public const string PoolName = "summon";

    public SceneObject? _object;
    public int _sid;
    public CSummon? _summonScript;

    protected internal override void Reset()
    {
        _object = null;
        _sid = 0;
        _summonScript = null;
    }
}
