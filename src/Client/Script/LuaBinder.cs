/*
 * Walks the entries of ScriptVisibleClassList, registers each in the given state and logs the
 * seconds taken; LuaManager calls it for each state it opens, after the native modules.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Lua;

namespace GameHost;

/// <summary>Registers the client's classes in a new script state, before any script runs.</summary>
public static class LuaBinder
{
    public static void Bind(LuaState state)
    {
        var start = Stopwatch.GetTimestamp();
        foreach (var (path, type) in ScriptVisibleClassList.Instance.Entries)
        {
            // An entry without a type is registered as a callback, by its path alone.
            if (type is null)
                state.BindCallback(path);
            else
                state.Bind(path, type);
        }
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"Register lua type cost time: {seconds}"));
    }
}
