namespace GameHost;

/// <summary>Pack leader that gains attack for every living unit it has summoned.</summary>
public sealed class CWolfKing : GreatBeastUnitWithSummons
{
    private Passive packStrength = Passive.None;

    /// <summary>Attack bonus that the unit currently has for the living wolves that it has summoned.</summary>
    private int grantedAttack;

    /// <summary>
    /// Attack bonus for each living wolf that the unit has summoned. It depends on the current attack, so losing a wolf may remove more
    /// than gaining it added.
    /// </summary>
    private int AttackPerWolf => packStrength.First is { } result ? (int)(result._value_c + result._percent * Atk) : 0;

    public override void AddChildSummon(CUnit nChild)
    {
        base.AddChildSummon(nChild);
        AddAttack(AttackPerWolf);
    }

    protected override void OnSetUp() => packStrength = FindPassive(PassiveResultsType.Result_ADD_Attribute_By_ChildSummon_Count);

    protected override void OnReset()
    {
        base.OnReset();
        grantedAttack = 0;
    }

    /// <summary>Removes the attack bonus for the summoned wolves, which do not survive the wave.</summary>
    protected override void OnClean() => AddAttack(-grantedAttack);

    protected override void OnChildLost() => AddAttack(-AttackPerWolf);

    private void AddAttack(int attack)
    {
        grantedAttack += attack;
        AtkExt += attack;
    }
}
