using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Counting and making pools as routines, for scripts that prepare a battle behind a screen that must not stall.</summary>
public sealed partial class BattlePrefabManager
{
    public IEnumerator PreLoadSelfBattleResIE(bool isLoad, Action? action) => CountArmyIE(Camp.Self, isLoad, action);

    public IEnumerator PreLoadEnemyBattleResIE(bool isLoad, Action? action) => CountArmyIE(Camp.Enemy, isLoad, action);

    /// <summary>Makes no pools: <see cref="CreateCommonResInfoIE"/> does.</summary>
    public IEnumerator ParseCommonResInfoIE(Action? action)
    {
        var common = CountCommon();
        yield return Wait.EndOfFrame;
        Load(common, action);
        yield return Wait.EndOfFrame;
    }

    public IEnumerator CreateUnitPrefabToObjPoolIE(int camp) => OnePoolAFrame(SoldiersOf((Camp)camp).Records, record =>
    {
        CreateSoldierPool(record, camp, initSize: 1, number: 1);
        return true;
    });

    public IEnumerator CreateSkillsPrefabToObjPoolIE(int camp) =>
        OnePoolAFrame(LinkedOf((Camp)camp).Records, FillSkillPool);

    public IEnumerator CreateCommonResInfoIE() => OnePoolAFrame(BattleCommonRes, record =>
    {
        CreatePool(record, initSize: 1);
        return true;
    });

    /// <summary><paramref name="create"/> answers whether it had work to do.</summary>
    private static IEnumerator OnePoolAFrame(Dictionary<string, BattlePrefabResInfo> records, Func<BattlePrefabResInfo, bool> create)
    {
        foreach (var record in records.Values.ToArray())
            if (create(record))
                yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
    }

    /// <summary>Counts one corps a frame, on top of what was counted before.</summary>
    private IEnumerator CountArmyIE(Camp camp, bool isLoad, Action? action)
    {
        var (soldiers, linked) = (SoldiersOf(camp), LinkedOf(camp));
        soldiers.Paths.Clear();
        foreach (var corps in ArmyOf(camp)?.ToArray() ?? [])
        {
            yield return Wait.EndOfFrame;
            foreach (var (id, count) in PreloadCount.SoldiersOf(corps))
                if (soldiers.AddSoldiers(id, count) is { } kind)
                    linked.AddNewLinked(kind, count);
        }
        if (isLoad)
            Load(soldiers, action);
        yield return Wait.EndOfFrame;
    }
}
