namespace GameHost;

/// <summary>
/// Timed groups of buffs by id, as a provider. Battles run on <see cref="BufferManager"/>: no kind of soldier registers this one.
/// </summary>
public sealed class UnitBuffManager : IBattleProvider
{
    private readonly List<UnitBuffGroup> buffGroups = [];

    public CUnit? Unit { get; private set; }

    public void OnRegisterCUnit(CUnit _unit) => Unit = _unit;

    /// <summary>A second group of an id begins, but is not kept.</summary>
    public void AddBuff(int _id)
    {
        var group = new UnitBuffGroup(_id);
        group.OnAdd();
        if (HaveSameIDBuff(_id) is null)
            buffGroups.Add(group);
    }

    public UnitBuffGroup? HaveSameIDBuff(int _id) => buffGroups.Find(group => group.ID == _id);

    /// <summary>It goes with the next update.</summary>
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
