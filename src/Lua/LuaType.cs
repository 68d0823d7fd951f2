namespace Lua;

/// <summary>Types of Lua values, with LuaJIT's numbers.</summary>
internal enum LuaType
{
    None = -1,
    Nil,
    Boolean,
    LightUserdata,
    Number,
    Text,
    Table,
    Function,
    Userdata,
    Thread,
}
