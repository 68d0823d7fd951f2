namespace GameHost;

/// <summary>Extra attack that a passive gives in layers, up to its limit. The layers go when the soldier's effects are cleaned.</summary>
/// <param name="type">The passive result; only one that counts kills is found.</param>
public sealed class AttackStacks(PassiveResultsType type = PassiveResultsType.Result_ADD_Attribute_By_Kill_Count) : UnitAbility
{
    private Passive passive = Passive.None;

    public Passive.PassiveResultFilter Filter { get; init; } = Passive.CountsKills;

    /// <summary>What one layer is worth at a base attack.</summary>
    public Func<PassiveResults, int, int> AttackPerLayer { get; init; } =
        static (result, attack) => result._value_c + (int)(result._percent_c * attack);

    /// <summary>The layers stay for his whole life.</summary>
    public bool ArePermanent { get; init; }

    public int Layers { get; private set; }

    /// <summary>Adds a layer if the latest kill is due. Gives the result that granted it.</summary>
    public PassiveResults? CountKill() => Add(KillRewards.FirstDue(Unit, passive));

    /// <summary>Adds a layer, whatever the kills.</summary>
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
