namespace GameHost;

/// <summary>The plain beast.</summary>
public sealed class CApes : Beast
{
    private static readonly UnitForm Own = Brute with { AdditionHasOwnPace = true };

    protected internal override UnitForm Form => Own;
}
