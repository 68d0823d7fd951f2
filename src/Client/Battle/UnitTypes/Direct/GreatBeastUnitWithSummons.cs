namespace GameHost;

/// <summary>Beasts that keep track of the units they have summoned, so that skills can target them.</summary>
public abstract class GreatBeastUnitWithSummons : GreatBeastUnit
{
    private readonly Dictionary<uint, UnitRef> summons = [];

    protected internal override CombatBehaviourProfile Profile => Brute;

    public override void AddChildSummon(CUnit nChild) => summons[nChild.uID] = nChild;

    /// <summary>Returns the living and active summoned units. Any radius other than 0 returns none.</summary>
    public override void GetChildSummonInfo(Dictionary<uint, CUnit> dictObj, float radius)
    {
        dictObj.Clear();
        if (radius != 0f)
            return;
        foreach (var (uid, member) in summons)
        {
            if (member.Unit is { } child && !child.UnitIsDead() && child.Activate())
                dictObj[uid] = child;
        }
    }

    protected override void OnReset() => summons.Clear();

    /// <summary>
    /// Removes dead units from the list of units that this beast has summoned,
    /// at most one per step, and calls <see cref="OnChildLost"/> for each.
    /// </summary>
    protected override void OnStep()
    {
        foreach (var (uid, member) in summons)
        {
            if (member.Unit.IsAlive())
                continue;
            summons.Remove(uid);
            OnChildLost();
            return;
        }
    }

    protected virtual void OnChildLost() { }
}
