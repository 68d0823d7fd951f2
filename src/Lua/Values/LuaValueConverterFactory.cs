/*
 * Chooses a converter by testing the host type against a fixed sequence of cases, from exact types
 * to families of types, with host objects as the fallback. LuaValueConverter<T>.Instance calls
 * Create once for its type, and For reaches that same instance when the type is known only at run
 * time.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Creates the converter for each host type.</summary>
internal static class LuaValueConverterFactory
{
    /// <summary>
    /// Saves the reflection in For; the converters themselves live in the Instance fields.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, ILuaValueConverter> Cache = new();

    /// <summary>
    /// Reading the field runs the static initializer, which calls Create. If two threads add the
    /// same type at once, both still get the one Instance.
    /// </summary>
    public static ILuaValueConverter For(Type type) => Cache.GetOrAdd(type, static type =>
        (ILuaValueConverter)typeof(LuaValueConverter<>).MakeGenericType(type)
            .GetField(nameof(LuaValueConverter<int>.Instance))!.GetValue(null)!);

    /// <summary>
    /// Gives a new converter on each call, so callers should use Instance or For. The first
    /// matching test wins, so special cases must stay above general ones.
    /// </summary>
    public static object Create(Type type)
    {
        if (type == typeof(object))
            return new LuaAnyValueConverter();
        if (type == typeof(bool))
            return new LuaBooleanConverter();
        if (type == typeof(string))
            return new LuaStringConverter();
        if (type == typeof(LuaTable))
            return new LuaTableReferenceConverter();
        if (type == typeof(LuaFunction))
            return new LuaFunctionReferenceConverter();
        // Must precede the list test, which would match byte[] as an array of byte.
        if (type == typeof(byte[]))
            return new LuaByteArrayAsObjectConverter();
        if (type == typeof(Type))
            return new LuaTypeToClassTableConverter();
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return CreateConverter(typeof(LuaNullableConverter<>), inner);
        if (type.IsEnum)
            return CreateConverter(typeof(LuaEnumConverter<>), type);
        // bool is primitive too but was settled above; it is no INumber and would break the
        // constraint of the number converter. The three excluded types end up as host objects.
        if (type.IsPrimitive && type != typeof(char) && type != typeof(nint) && type != typeof(nuint))
            return CreateConverter(typeof(LuaNumberConverter<>), type);
        if (type == typeof(JsonElement))
            return new LuaJsonElementConverter();
        if (type.IsAssignableTo(typeof(JsonNode)))
            return CreateConverter(typeof(LuaJsonNodeConverter<>), type);
        if (type.IsAssignableTo(typeof(Delegate)))
            return CreateConverter(typeof(LuaDelegateConverter<>), type);
        if (ElementTypeOf(type) is { } item)
            return CreateConverter(typeof(LuaListAsObjectConverter<,>), type, item);
        if (LuaVectorTypeReflection.IsVectorType(type))
            return CreateConverter(typeof(LuaVectorConverter<>), type);
        if (WrappedTypeOf(type) is { } plain)
            return CreateConverter(typeof(LuaSingleValueStructConverter<,>), type, plain);
        return CreateConverter(typeof(LuaHostObjectConverter<>), type);
    }

    /// <summary>
    /// Returns the element type of an array type, or of a collection interface that List implements; null for all other types.
    /// </summary>
    private static Type? ElementTypeOf(Type type)
    {
        // True for int[] but not for int[,], which gets null below.
        if (type.IsSZArray)
            return type.GetElementType();
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item])
            return null;
        // IReadOnlyList<int> gives int, as a List<int> can be assigned to it; HashSet<int> gives
        // null.
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    /// <summary>
    /// Returns the number or string type that a struct converts to and from implicitly, as SafeInt does with int; null if there is none.
    /// </summary>
    private static Type? WrappedTypeOf(Type type)
    {
        if (!type.IsValueType)
            return null;
        var conversions = type.GetMember("op_Implicit", BindingFlags.Public | BindingFlags.Static).Cast<MethodInfo>().ToArray();
        // Both directions are needed: a struct that converts to float but only from int yields
        // null.
        return conversions
            .Where(c => c.GetParameters()[0].ParameterType == type && (c.ReturnType.IsPrimitive || c.ReturnType == typeof(string)))
            .Select(c => c.ReturnType)
            .FirstOrDefault(plain => conversions.Any(c => c.GetParameters()[0].ParameterType == plain));
    }

    /// <summary>
    /// The types must be in the order of the converter's type parameters. MakeGenericType throws if
    /// one breaks a constraint.
    /// </summary>
    private static object CreateConverter(Type converter, params Type[] types) =>
        Activator.CreateInstance(converter.MakeGenericType(types))!;
}
