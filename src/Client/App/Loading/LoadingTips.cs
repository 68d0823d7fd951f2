using System.Collections;
using Engine;
using Lua;

namespace GameHost;

/// <summary>The tips on a loading screen: those of the scripts' table that suit the player's level, each shown once, by chance.</summary>
internal sealed class LoadingTips
{
    private const string Module = "BaseLoadingTipsDataMgr";

    private readonly List<LoadingTip> waiting = [];

    public void Collect()
    {
        waiting.Clear();
        using var length = Util.GetLuaMethod(Module, "getLength");
        using var find = Util.GetLuaMethod(Module, "FunGetById");
        if (length is null || find is null)
            return;
        var level = Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData().Level ?? 0;
        var count = length.Invoke<int>();
        for (var i = 1; i <= count; i++)
            if (find.Invoke<int, LuaTable?>(i) is { } row)
                Add(row, level);
    }

    public void Clear() => waiting.Clear();

    /// <summary>Shows one tip after the other, each for its time. The last one stays.</summary>
    public IEnumerator Show(Action<string> show)
    {
        do
        {
            var seconds = 0;
            if (PickTip() is { } tip)
            {
                show(tip.Text);
                seconds = tip.Seconds;
            }
            yield return Yielders.GetWaitForSeconds(seconds);
        }
        while (waiting.Count > 0);
    }

    private void Add(LuaTable row, int level)
    {
        using (row)
            if (Number("lvMin") <= level && level <= Number("lvMax"))
                waiting.Add(new LoadingTip(Util.GetLuaTableValue<string>(row, "des") ?? "", Number("weight"), Number("time")));

        int Number(string key) => Util.GetLuaTableValue<int>(row, key);
    }

    /// <summary>Takes a tip out, the likelier the more it weighs.</summary>
    private LoadingTip? PickTip()
    {
        var drawn = RandomSource.Cosmetic.Range(1, Math.Max(1, waiting.Sum(t => t.Weight)));
        foreach (var tip in waiting)
        {
            drawn -= tip.Weight;
            if (drawn > 0)
                continue;
            waiting.Remove(tip);
            return tip;
        }
        return null;
    }

    private sealed record LoadingTip(string Text, int Weight, int Seconds);
}
