using Engine;

namespace GameHost;

/// <summary>
/// Attack bonus in stacks. Each projectile that hits the same target as the previous one adds a stack; hitting another target halves them.
/// After the passive's interval without a hit, one stack remains.
/// </summary>
internal sealed class SameTargetAttackStacks : UnitAbility
{
    private Passive passive = Passive.None;
    private uint lastTarget;
    private float idleTime;
    private int layers;
    private int bonus;

    public void CountArrival(CUnit? target)
    {
        idleTime = 0f;
        if (target is null || Unit.UnitIsDead() || passive.First is not { } result)
            return;
        var isAnother = lastTarget != 0 && lastTarget != target.uID;
        lastTarget = target.uID;
        var next = isAnother ? layers / 2 : Math.Min(layers + 1, result._maxLayers);
        if (next != layers)
            SetLayers(next, result._percent_c);
    }

    protected internal override void OnReset() => (lastTarget, idleTime, layers, bonus) = (0, 0f, 0, 0);

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_ADD_Fervor);

    protected internal override void OnStep()
    {
        if (layers == 0 || passive.First is not { } result)
            return;
        idleTime += Time.FixedStep;
        if (idleTime < result._intervalTime)
            return;
        idleTime = 0f;
        SetLayers(1, result._percent_c);
    }

    protected internal override void OnClean() => SetLayers(0, 0f);

    /// <summary>
    /// Changes the number of stacks and updates the attack bonus that they give. The conversion to per cent and back reproduces the
    /// rounding that the tables expect.
    /// </summary>
    private void SetLayers(int count, float fraction)
    {
        var worth = (int)(count * fraction * Unit.Atk * 100f / 100f);
        Unit.AtkExt += worth - bonus;
        (layers, bonus) = (count, worth);
    }
}
