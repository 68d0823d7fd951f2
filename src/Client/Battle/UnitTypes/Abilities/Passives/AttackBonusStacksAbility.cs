namespace GameHost;

/// <summary>Attack bonus that a passive grants in stacks, up to the passive's limit. Lost when the unit's effects are removed.</summary>
/// <param name="type">Type of the passive result. By default only results that count kills match.</param>
public sealed class AttackBonusStacksAbility(PassiveResultsType type = PassiveResultsType.Result_ADD_Attribute_By_Kill_Count) : UnitAbility
{
    private Passive passive = Passive.None;

    public Passive.PassiveResultFilter Filter { get; init; } = Passive.TriggersOnKills;

    /// <summary>Calculates the attack bonus of a single stack from the passive result and the unit's base attack.</summary>
    public Func<PassiveResults, int, int> AttackPerStack { get; init; } =
        static (result, attack) => result._value_c + (int)(result._percent_c * attack);

    /// <summary>Whether the unit keeps the stacks for its whole life, instead of losing them at the end of a wave.</summary>
    public bool ArePermanent { get; init; }

    public int Stacks { get; private set; }

    /// <summary>
    /// Adds a stack if the unit's latest kill earns one and the maximum is not reached. Returns the passive result that granted the stack;
    /// null if none was added.
    /// </summary>
    public PassiveResults? CountKill() => Add(KillTriggeredEffects.FindTriggeredResult(Unit, passive));

    /// <summary>Adds a stack regardless of kills.</summary>
    public void Add() => Add(passive.First);

    protected internal override void OnSetUp() => (passive, Stacks) = (Unit.FindPassive(type, filter: Filter), 0);

    protected internal override void OnClean()
    {
        if (ArePermanent || passive.First is not { } result)
            return;
        Unit.AtkExt -= Stacks * AttackPerStack(result, Unit.Atk);
        Stacks = 0;
    }

    private PassiveResults? Add(PassiveResults? result)
    {
        if (result is null || Stacks >= result._maxLayers)
            return null;
        Stacks++;
        Unit.AtkExt += AttackPerStack(result, Unit.Atk);
        return result;
    }
}
