using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// Converts vectors, rotations and colours: value types of two to four floats with names of one letter. In scripts they are tables whose
/// keys are these letters in lower case.
/// </summary>
internal sealed class LuaVectorConverter<T> : LuaValueConverter<T>
    where T : unmanaged
{
    private static readonly string[] Names = LuaVectorTypeReflection.FieldNames(typeof(T));

    public override string Expected => $"table with {string.Join(", ", Names)}";

    public override bool TryRead(LuaState state, int index, out T value)
    {
        value = default;
        if (state.TypeAt(index) != LuaType.Table)
            return false;
        var parts = Parts(ref value);
        var lua = state.Running;
        for (var i = 0; i < parts.Length; i++)
        {
            lua_pushvalue(lua, index);
            state.PushString(Names[i]);
            lua_rawget(lua, -2);
            var isNumber = LuaValueConverter<float>.Instance.TryRead(state, -1, out parts[i]);
            lua_settop(lua, -3);
            if (!isNumber)
                return false;
        }
        return true;
    }

    /// <summary>
    /// Rates how well the Lua value fits this vector type. The fit is exact only if the table has as many entries as the vector has fields:
    /// the table of a longer vector has all these fields too.
    /// </summary>
    public override LuaConversionFit Fit(LuaState state, int index)
    {
        if (!TryRead(state, index, out _))
            return LuaConversionFit.None;
        using var table = state.Read<LuaTable>(index);
        return table.Entries().Count == Names.Length ? LuaConversionFit.Exact : LuaConversionFit.Good;
    }

    public override void Push(LuaState state, T value)
    {
        var parts = Parts(ref value);
        lua_createtable(state.Running, 0, parts.Length);
        for (var i = 0; i < parts.Length; i++)
        {
            state.PushString(Names[i]);
            lua_pushnumber(state.Running, parts[i]);
            lua_rawset(state.Running, -3);
        }
    }

    private static Span<float> Parts(ref T value) =>
        MemoryMarshal.CreateSpan(ref Unsafe.As<T, float>(ref value), Unsafe.SizeOf<T>() / sizeof(float));
}

/// <summary>Recognises vector types, and names their fields as the keys of the Lua table.</summary>
internal static class LuaVectorTypeReflection
{
    public static bool IsVectorType(Type type) =>
        type.IsValueType && Fields(type) is { Length: >= 2 and <= 4 } fields && fields.All(f => f.FieldType == typeof(float))
        && FieldNames(type).All(name => name.Length == 1);

    /// <summary>
    /// Returns the names of a vector type's fields in lower case, which are the keys in the Lua table. For a property "X", the name of its
    /// backing field becomes "x" as well.
    /// </summary>
    public static string[] FieldNames(Type type) =>
        [.. Fields(type).Select(f => f.Name.TrimStart('<').Split('>')[0].ToLowerInvariant())];

    private static FieldInfo[] Fields(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
