namespace GameHost;

/// <summary>Hits harder for every wolf of his pack.</summary>
public sealed class CWolfKing : PackLeader
{
    private Passive packStrength = Passive.None;

    /// <summary>What the pack has given him so far.</summary>
    private int grantedAttack;

    /// <summary>It follows his attack as it is now: a wolf may take away more than it brought.</summary>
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

    /// <summary>The pack does not come into the next wave.</summary>
    protected override void OnClean() => AddAttack(-grantedAttack);

    protected override void OnChildLost() => AddAttack(-AttackPerWolf);

    private void AddAttack(int attack)
    {
        grantedAttack += attack;
        AtkExt += attack;
    }
}
