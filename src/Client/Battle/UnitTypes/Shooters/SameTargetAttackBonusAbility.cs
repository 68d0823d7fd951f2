using Engine;

namespace GameHost;

/// <summary>
/// Attack bonus in stacks. Each projectile that hits the same target as the previous one adds a stack; hitting another target halves them.
/// After the passive's interval without a hit, one stack remains.
/// </summary>
internal sealed class SameTargetAttackBonusAbility : UnitAbility
{
    private Passive passive = Passive.None;
    private uint lastTarget;
    private float idleTime;
    private int stacks;
    private int bonus;

    public void CountArrival(CUnit? target)
    {
        idleTime = 0f;
        if (target is null || Unit.UnitIsDead() || passive.First is not { } result)
            return;
        var isAnother = lastTarget != 0 && lastTarget != target.uID;
        lastTarget = target.uID;
        var next = isAnother ? stacks / 2 : Math.Min(stacks + 1, result._maxLayers);
        if (next != stacks)
            SetStacks(next, result._percent_c);
    }

    protected internal override void OnReset()
    {
        lastTarget = 0;
        idleTime = 0f;
        stacks = 0;
        bonus = 0;
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_ADD_Fervor);

    protected internal override void OnStep()
    {
        if (stacks == 0 || passive.First is not { } result)
            return;
        idleTime += Time.FixedStep;
        if (idleTime < result._intervalTime)
            return;
        idleTime = 0f;
        SetStacks(1, result._percent_c);
    }

    protected internal override void OnClean() => SetStacks(0, 0f);

    /// <summary>
    /// Sets the number of stacks, and adapts the unit's attack bonus to it. The conversion to per cent and back reproduces the rounding
    /// that the tables expect.
    /// </summary>
    /// <param name="bonusPerStack">Fraction of the unit's base attack that each stack adds.</param>
    private void SetStacks(int count, float bonusPerStack)
    {
        var worth = (int)(count * bonusPerStack * Unit.Atk * 100f / 100f);
        Unit.AtkExt += worth - bonus;
        (stacks, bonus) = (count, worth);
    }
}
