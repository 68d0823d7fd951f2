namespace GameHost;

/// <summary>Bonus attack granted by a passive in layers, up to the passive's limit. Lost when the unit's effects are removed.</summary>
/// <param name="type">Type of the passive result. By default only results that count kills match.</param>
public sealed class AttackStacks(PassiveResultsType type = PassiveResultsType.Result_ADD_Attribute_By_Kill_Count) : UnitAbility
{
    private Passive passive = Passive.None;

    public Passive.PassiveResultFilter Filter { get; init; } = Passive.CountsKills;

    /// <summary>Returns the attack bonus of one layer for the given base attack.</summary>
    public Func<PassiveResults, int, int> AttackPerLayer { get; init; } =
        static (result, attack) => result._value_c + (int)(result._percent_c * attack);

    /// <summary>Keeps the layers for the unit's whole life.</summary>
    public bool ArePermanent { get; init; }

    public int Layers { get; private set; }

    /// <summary>Adds a layer if the latest kill earns one, and returns the passive result that granted it; otherwise null.</summary>
    public PassiveResults? CountKill() => Add(KillBonuses.FirstDue(Unit, passive));

    /// <summary>Adds a layer regardless of kills.</summary>
    public void Add() => Add(passive.First);

    protected internal override void OnSetUp() => (passive, Layers) = (Unit.FindPassive(type, filter: Filter), 0);

    protected internal override void OnClean()
    {
        if (ArePermanent || passive.First is not { } result)
            return;
        Unit.AtkExt -= Layers * AttackPerLayer(result, Unit.Atk);
        Layers = 0;
    }

    private PassiveResults? Add(PassiveResults? result)
    {
        if (result is null || Layers >= result._maxLayers)
            return null;
        Layers++;
        Unit.AtkExt += AttackPerLayer(result, Unit.Atk);
        return result;
    }
}
