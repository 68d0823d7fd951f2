using Engine;

namespace GameHost;

/// <summary>Divides the unit's hit points into equal parts. Each part that is not full increases the attack speed.</summary>
internal sealed class LostHealthAttackSpeedAbility : UnitAbility
{
    private const float Interval = 0.5f;

    private Passive passive = Passive.None;
    private float time;
    private int lostParts;
    private int bonus;

    /// <summary>
    /// Enables the passive's result while at least one of the equal parts into which the passive divides
    /// the unit's hit points is not full, and returns whether it is enabled. Returns false for results
    /// of other passives, without changing them. Assign it to <see cref="SoldierBase.UpdateResult"/>.
    /// </summary>
    public bool UpdateEnabled(PassiveResults result) => passive.Is(result) && (result._enable = result._compare_c > 0 && lostParts > 0);

    /// <summary>Reverts the bonus; otherwise the next wave would add it again.</summary>
    protected internal override void OnReset()
    {
        (time, lostParts) = (0f, 0);
        if (bonus != 0)
            SetBonus(0);
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_Berserker_Blood);

    protected internal override void OnStep()
    {
        time += Time.FixedStep;
        if (time < Interval)
            return;
        time = 0f;
        if (passive.First is not { } result)
            return;
        lostParts = CountLostParts(result._maxLayers);
        Unit.PassivesAreDue = true;
        SetBonus(lostParts * result._value);
    }

    private int CountLostParts(int partCount)
    {
        if (partCount < 1)
            return 0;
        var hpPerPart = Unit.MaxHp / partCount;
        return hpPerPart == 0 ? partCount : partCount - Unit.CurHp / hpPerPart;
    }

    private void SetBonus(int speed)
    {
        Unit.Book.UpdateCommonAtkOffset(speed - bonus);
        Unit.Book.RefreshCommonAtkCD();
        bonus = speed;
    }
}
