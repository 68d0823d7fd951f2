using System.Collections;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// The tips on a loading screen. Those of the scripts' table that suit the player's level are shown in random order, each once.
/// </summary>
internal sealed class LoadingTips
{
    private const string Module = "BaseLoadingTipsDataMgr";

    private readonly List<LoadingTip> remainingTips = [];

    public void Collect()
    {
        remainingTips.Clear();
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

    public void Clear() => remainingTips.Clear();

    /// <summary>Shows one tip after the other, each for its own duration. The last one stays.</summary>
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
        while (remainingTips.Count > 0);
    }

    private void Add(LuaTable row, int level)
    {
        using (row)
            if (Number("lvMin") <= level && level <= Number("lvMax"))
                remainingTips.Add(new LoadingTip(Util.GetLuaTableValue<string>(row, "des") ?? "", Number("weight"), Number("time")));

        int Number(string key) => Util.GetLuaTableValue<int>(row, key);
    }

    /// <summary>
    /// Returns a random tip that has not been shown yet, and removes it from the remaining ones; null if none is left. The higher a tip's
    /// weight, the more likely it is chosen.
    /// </summary>
    private LoadingTip? PickTip()
    {
        var drawn = RandomSource.Cosmetic.Range(1, Math.Max(1, remainingTips.Sum(t => t.Weight)));
        foreach (var tip in remainingTips)
        {
            drawn -= tip.Weight;
            if (drawn > 0)
                continue;
            remainingTips.Remove(tip);
            return tip;
        }
        return null;
    }

    private sealed record LoadingTip(string Text, int Weight, int Seconds);
}
