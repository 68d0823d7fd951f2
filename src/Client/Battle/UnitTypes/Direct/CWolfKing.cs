namespace GameHost;

/// <summary>Hits harder for every wolf of his pack.</summary>
public sealed class CWolfKing : PackLeader
{
    private Passive packStrength = Passive.None;

    /// <summary>It follows his attack as it is now: a wolf may take away more than it brought.</summary>
    private int WorthOfAWolf => packStrength.First is { } result ? (int)(result._value_c + result._percent * Atk) : 0;

    public override void AddChildSummon(CUnit nChild)
    {
        base.AddChildSummon(nChild);
        AtkExt += WorthOfAWolf;
    }

    protected override void OnSetUp() => packStrength = FindPassive(PassiveResultsType.Result_ADD_Attribute_By_ChildSummon_Count);

    protected override void OnChildLost() => AtkExt -= WorthOfAWolf;
}
