using System.Numerics;

namespace GameHost;

/// <summary>A passive that the soldier casts on himself when anybody dies within its radius.</summary>
public sealed class NearbyDeathTrigger : UnitAbility
{
    public Passive Passive { get; private set; } = Passive.None;

    /// <summary>For the kind's notice of another's death.</summary>
    public void CastNear(Vector3 position, int times = 1)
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
