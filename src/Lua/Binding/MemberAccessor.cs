namespace Lua;

/// <summary>
/// Carries out one use of a host member for a script: reads the arguments from 1 up (the object comes first unless the
/// member is static), pushes the results and answers their number.
/// </summary>
internal delegate int MemberAccessor(LuaState state);
