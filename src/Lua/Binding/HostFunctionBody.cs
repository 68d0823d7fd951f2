namespace Lua;

/// <summary>
/// Calls, reads or writes a host member for a script. Takes the arguments from stack index 1, where the object comes first unless the
/// member is static. Pushes the results and returns their number.
/// </summary>
internal delegate int HostFunctionBody(LuaState state);
