using System.Numerics;

namespace GameHost;

/// <summary>A passive that the unit casts on itself when any other unit dies within the passive's radius.</summary>
public sealed class NearbyDeathAbility : UnitAbility
{
    public Passive Passive { get; private set; } = Passive.None;

    /// <summary>
    /// Casts the passive on the unit itself if it is alive and another unit has died within the passive's radius. Call it for each death.
    /// </summary>
    /// <param name="position">Where the other unit has died.</param>
    /// <param name="times">Number of times that the passive is cast.</param>
    public void CastIfNear(Vector3 position, int times = 1)
    {
        if (Unit.UnitIsDead())
            return;
        foreach (var result in Passive)
        {
            for (var i = 0; i < times && Unit.Reaches(result, position); i++)
                Unit.CastPassive(result);
        }
    }

    protected internal override void OnSetUp() => Passive = Unit.FindPassive(PassiveResultsType.Result_Add_Attribute_By_Unit_Dead);
}
