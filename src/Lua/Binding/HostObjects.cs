using static Lua.LuaJit;

namespace Lua;

/// <summary>
/// The host objects that scripts hold. Each has one proxy while Lua holds it, so the same object is equal to itself
/// in the scripts; Lua's collector gives it back.
/// </summary>
internal sealed unsafe class HostObjects
{
    /// <summary>Marks a proxy, since scripts can hand us the userdata of other modules too.</summary>
    private const long ProxySignature = 0x7363_7269_7074_6564;

    private readonly LuaState state;
    private readonly int proxies;
    private readonly Dictionary<object, int> slots = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<int> freeSlots = new();
    private object?[] objects = new object?[256];
    private int used = 1;

    public HostObjects(LuaState state) => (this.state, proxies) = (state, state.Runtime.Proxies.Reference);

    public object? Read(int index) => objects[SlotAt(state.Running, index)];

    public void Push(object? value)
    {
        var lua = state.Running;
        if (value is null)
        {
            lua_pushnil(lua);
            return;
        }
        lua_rawgeti(lua, Registry, proxies);
        if (slots.TryGetValue(value, out var slot))
        {
            lua_rawgeti(lua, -1, slot);
            if (state.TypeAt(-1) != LuaType.Nil)
            {
                lua_replace(lua, -2);
                return;
            }
            lua_settop(lua, -2);
        }
        Add(lua, value);
    }

    /// <summary>Lua has collected the proxy at index 1. Its object may have got another one by now.</summary>
    public void OnCollected()
    {
        var slot = SlotAt(state.Running, 1);
        if (objects[slot] is not { } held)
            return;
        objects[slot] = null;
        freeSlots.Push(slot);
        if (slots.TryGetValue(held, out var current) && current == slot)
            slots.Remove(held);
    }

    /// <summary>The place that the proxy at this index stands for; 0 when it is none.</summary>
    private int SlotAt(nint lua, int index)
    {
        var proxy = (HostObjectProxy*)lua_touserdata(lua, index);
        var isOurs = proxy is not null && lua_objlen(lua, index) == sizeof(HostObjectProxy) && proxy->Mark == ProxySignature;
        return isOurs ? proxy->Place : 0;
    }

    /// <summary>Leaves a new proxy in place of the table of proxies on top of the stack.</summary>
    private void Add(nint lua, object value)
    {
        var metatable = state.Classes.Get(value.GetType()).ObjectMetatable;
        // Making the proxy can collect others, which changes the free places: it comes before the choice of one.
        var proxy = (HostObjectProxy*)lua_newuserdata(lua, sizeof(HostObjectProxy));
        var slot = freeSlots.Count > 0 ? freeSlots.Pop() : used++;
        if (slot == objects.Length)
            Array.Resize(ref objects, objects.Length * 2);
        objects[slot] = value;
        slots[value] = slot;
        *proxy = new HostObjectProxy(ProxySignature, slot);
        lua_rawgeti(lua, Registry, metatable.Reference);
        lua_setmetatable(lua, -2);
        lua_pushvalue(lua, -1);
        lua_rawseti(lua, -3, slot);
        lua_replace(lua, -2);
    }

    private readonly record struct HostObjectProxy(long Mark, int Place);
}
