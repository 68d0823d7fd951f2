using Engine;

namespace GameHost;

/// <summary>The executor's record of one summoned skill object. The object gives it back when it ends.</summary>
public sealed class EnergyBall
{
    /// <summary>The battle pool that the objects come from.</summary>
    public const string PoolName = "summon";

    public SceneObject? _object;
    public bool iUse;
    public int _sid;
    public CSummon? _summonScript;
}
