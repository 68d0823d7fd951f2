using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// Maps host objects to their proxies in Lua. An object has a single proxy while Lua holds it, so that scripts can compare objects by
/// identity. It is released when Lua collects the proxy.
/// </summary>
internal sealed unsafe class HostObjectProxyMap
{
    /// <summary>
    /// Number stored in each proxy of a host object, by which proxies are distinguished from the userdata of other Lua modules.
    /// </summary>
    private const long ProxySignature = 0x7363_7269_7074_6564;

    private readonly LuaState state;
    private readonly int proxies;
    private readonly Dictionary<object, int> slots = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<int> freeSlots = new();
    private object?[] objects = new object?[256];
    private int used = 1;

    public HostObjectProxyMap(LuaState state) => (this.state, proxies) = (state, state.Runtime.Proxies.RegistryIndex);

    /// <summary>Returns the host object whose proxy is at this stack index; null if the value is not a proxy.</summary>
    public object? Read(int index) => objects[SlotAt(state.Running, index)];

    /// <summary>Pushes the object's proxy, which is created if necessary.</summary>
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

    /// <summary>
    /// Releases the host object whose proxy Lua has just collected and passes at stack index 1. If the object has a new proxy by now, that
    /// one stays valid.
    /// </summary>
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

    /// <summary>
    /// Returns the slot, which is the index in the array of host objects, of the proxy at this stack index; 0 if the value is not a proxy.
    /// </summary>
    private int SlotAt(nint lua, int index)
    {
        var proxy = (HostObjectUserdata*)lua_touserdata(lua, index);
        var isOurs = proxy is not null && lua_objlen(lua, index) == sizeof(HostObjectUserdata) && proxy->Signature == ProxySignature;
        return isOurs ? proxy->Slot : 0;
    }

    /// <summary>Creates a proxy. It replaces the proxies' table, which is on top of the stack.</summary>
    private void Add(nint lua, object value)
    {
        var metatable = state.Classes.Get(value.GetType()).ObjectMetatable;
        // Creating the proxy can collect others, which frees slots, so it comes before the slot is chosen.
        var proxy = (HostObjectUserdata*)lua_newuserdata(lua, sizeof(HostObjectUserdata));
        var slot = freeSlots.Count > 0 ? freeSlots.Pop() : used++;
        if (slot == objects.Length)
            Array.Resize(ref objects, objects.Length * 2);
        objects[slot] = value;
        slots[value] = slot;
        *proxy = new HostObjectUserdata(ProxySignature, slot);
        lua_rawgeti(lua, Registry, metatable.RegistryIndex);
        lua_setmetatable(lua, -2);
        lua_pushvalue(lua, -1);
        lua_rawseti(lua, -3, slot);
        lua_replace(lua, -2);
    }

    private readonly record struct HostObjectUserdata(long Signature, int Slot);
}
