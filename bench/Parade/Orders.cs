/*
 * Hands both armies and the panel to a Lua script, then keeps asking its NextOrder function for
 * the next step until the component is gone.
 */
using System.Collections;
using Engine;
using Lua;

namespace Bench;

/// <summary>Runs the script that gives the armies their orders, and lets it wait in between.</summary>
internal sealed class Orders : Component
{
    private LuaState scripts = null!;

    public void Read(Army blue, Army red, UiComponent panel)
    {
        scripts = new LuaState(static _ => null);
        scripts.SetGlobal("blue", blue.Troops);
        scripts.SetGlobal("red", red.Troops);
        scripts.SetGlobal("panel", panel);
        // The globals come first so that the script's outermost code can use them.
        scripts.DoString(ParadeFile.Read("orders.lua"), "orders.lua");
        StartRoutine(Follow());
    }

    protected override void OnDestroyed() => scripts.Dispose();

    private IEnumerator Follow()
    {
        using var next = scripts.GetFunction("NextOrder")!;
        // NextOrder gives its orders and returns the seconds to wait before it is asked again.
        while (true)
            yield return Wait.Seconds(next.Ask<float>());
    }
}
