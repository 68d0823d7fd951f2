namespace GameHost;

/// <summary>Hits harder for every wolf of his pack.</summary>
public sealed class CWolfKing : PackLeader
{
    private Passive packStrength = Passive.None;

    /// <summary>What the pack has given him so far.</summary>
    private int gained;

    /// <summary>It follows his attack as it is now: a wolf may take away more than it brought.</summary>
    private int WorthOfAWolf => packStrength.First is { } result ? (int)(result._value_c + result._percent * Atk) : 0;

    public override void AddChildSummon(CUnit nChild)
    {
        base.AddChildSummon(nChild);
        Gain(WorthOfAWolf);
    }

    protected override void OnSetUp() => packStrength = FindPassive(PassiveResultsType.Result_ADD_Attribute_By_ChildSummon_Count);

    protected override void OnReset()
    {
        base.OnReset();
        gained = 0;
    }

    /// <summary>The pack does not come into the next wave.</summary>
    protected override void OnClean() => Gain(-gained);

    protected override void OnChildLost() => Gain(-WorthOfAWolf);

    private void Gain(int attack)
    {
        gained += attack;
        AtkExt += attack;
    }
}
