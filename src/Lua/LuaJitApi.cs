using System.Runtime.InteropServices;

namespace Lua;

/// <summary>
/// The C API of LuaJIT. Functions that neither run script code nor collect garbage suppress the GC transition, which makes them as cheap as
/// a call in C. All others must keep it, because they can call back into the host.
/// </summary>
internal static unsafe class LuaJitApi
{
    public const int Registry = -10000;
    public const int Globals = -10002;
    public const int MultipleResults = -1;

    private const string Library = "libluajit-5.1.so.2";

    /// <summary>
    /// Loads the Lua library so that its functions are visible in the whole process. C modules that scripts use expect to find them there.
    /// </summary>
    public static void ExportSymbols()
    {
        const int now = 2, global = 0x100;
        if (dlopen(Library, now | global) == 0)
            throw new DllNotFoundException($"{Library} was not found. Install the package libluajit-5.1-2.");
    }

    /// <summary>Returns the pseudo-index by which a C function reads its upvalue of this number, counted from 1.</summary>
    public static int Upvalue(int number) => Globals - number;

    [DllImport("libc")]
    private static extern nint dlopen([MarshalAs(UnmanagedType.LPUTF8Str)] string file, int flags);

    [DllImport(Library)]
    public static extern nint luaL_newstate();

    [DllImport(Library)]
    public static extern void luaL_openlibs(nint lua);

    [DllImport(Library)]
    public static extern void lua_close(nint lua);

    [DllImport(Library)]
    public static extern int luaL_loadbuffer(nint lua, byte* text, nint length, byte* name);

    [DllImport(Library)]
    public static extern int lua_pcall(nint lua, int arguments, int results, int errorHandler);

    [DllImport(Library)]
    public static extern int lua_gc(nint lua, int what, int data);

    [DllImport(Library)]
    public static extern int luaJIT_setmode(nint lua, int index, int mode);

    [DllImport(Library)]
    public static extern void lua_createtable(nint lua, int arrayLength, int entries);

    [DllImport(Library)]
    public static extern void* lua_newuserdata(nint lua, nint size);

    [DllImport(Library)]
    public static extern void lua_pushlstring(nint lua, byte* text, nint length);

    [DllImport(Library)]
    public static extern void lua_pushcclosure(nint lua, delegate* unmanaged[Cdecl]<nint, int> function, int upvalues);

    [DllImport(Library)]
    public static extern int luaL_ref(nint lua, int table);

    [DllImport(Library)]
    public static extern void luaL_unref(nint lua, int table, int reference);

    [DllImport(Library)]
    public static extern nint lua_newthread(nint lua);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_xmove(nint from, nint to, int count);

    [DllImport(Library)]
    public static extern void lua_rawset(nint lua, int table);

    [DllImport(Library)]
    public static extern void lua_rawseti(nint lua, int table, int key);

    [DllImport(Library), SuppressGCTransition]
    public static extern int lua_gettop(nint lua);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_settop(nint lua, int top);

    [DllImport(Library), SuppressGCTransition]
    public static extern int lua_type(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern double lua_tonumber(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern int lua_toboolean(nint lua, int index);

    /// <summary>Only for strings: a number on the stack would be converted in place.</summary>
    [DllImport(Library), SuppressGCTransition]
    public static extern byte* lua_tolstring(nint lua, int index, nint* length);

    [DllImport(Library), SuppressGCTransition]
    public static extern nint lua_objlen(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern void* lua_touserdata(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern nint lua_topointer(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_pushnil(nint lua);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_pushnumber(nint lua, double value);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_pushboolean(nint lua, int value);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_pushlightuserdata(nint lua, nint pointer);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_pushvalue(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_replace(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_rawget(nint lua, int table);

    [DllImport(Library), SuppressGCTransition]
    public static extern void lua_rawgeti(nint lua, int table, int key);

    [DllImport(Library), SuppressGCTransition]
    public static extern int lua_getmetatable(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern int lua_setmetatable(nint lua, int index);

    [DllImport(Library), SuppressGCTransition]
    public static extern int lua_next(nint lua, int table);
}
