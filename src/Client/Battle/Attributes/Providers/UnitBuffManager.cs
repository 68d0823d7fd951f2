namespace GameHost;

/// <summary>Timed groups of buffs by id. No unit type registers this provider, since battles use <see cref="BufferManager"/>.</summary>
public sealed class UnitBuffManager : IBattleProvider
{
    private readonly List<UnitBuffGroup> buffGroups = [];

    public CUnit? Unit { get; private set; }

    public void OnRegisterCUnit(CUnit _unit) => Unit = _unit;

    /// <summary>Starts a group of buffs. It is not kept if there already is a group with this id.</summary>
    public void AddBuff(int _id)
    {
        var group = new UnitBuffGroup(_id);
        group.OnAdd();
        if (HaveSameIDBuff(_id) is null)
            buffGroups.Add(group);
    }

    public UnitBuffGroup? HaveSameIDBuff(int _id) => buffGroups.Find(group => group.ID == _id);

    /// <summary>Marks the group for removal in the next update.</summary>
    public void RemoveBuffByID(int _id) => HaveSameIDBuff(_id)?.CanRemove = true;

    public void UpdateProvider()
    {
        buffGroups.ForEach(group => group.Step());
        foreach (var group in buffGroups)
        {
            if (group.CanRemove)
                group.OnRemove();
        }
        buffGroups.RemoveAll(group => group.CanRemove);
    }
}
