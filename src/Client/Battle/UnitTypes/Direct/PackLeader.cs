namespace GameHost;

/// <summary>A beast that knows the soldiers it has summoned, so that its skills can be aimed at them.</summary>
public abstract class PackLeader : Beast
{
    private readonly Dictionary<uint, UnitRef> pack = [];

    protected internal override CombatProfile Profile => Brute;

    public override void AddChildSummon(CUnit nChild) => pack[nChild.uID] = nChild;

    /// <summary>The living and active ones. The pack is asked for as a whole, with a radius of 0.</summary>
    public override void GetChildSummonInfo(Dictionary<uint, CUnit> dictObj, float radius)
    {
        dictObj.Clear();
        if (radius != 0f)
            return;
        foreach (var (uid, member) in pack)
        {
            if (member.Unit is { } child && !child.UnitIsDead() && child.Activate())
                dictObj[uid] = child;
        }
    }

    protected override void OnReset() => pack.Clear();

    /// <summary>The fallen leave the pack one in a step.</summary>
    protected override void OnStep()
    {
        foreach (var (uid, member) in pack)
        {
            if (member.Unit.IsAlive())
                continue;
            pack.Remove(uid);
            OnChildLost();
            return;
        }
    }

    protected virtual void OnChildLost() { }
}
