/*
 * Maps a host type to the one converter that serves it. For reads the static Instance field of the
 * closed Converter type, and that field's initializer calls Create, which tests the type from the
 * most special case to the most general. ItemOf and PlainOf recognise list-like types and types
 * convertible to a plain value, and Make closes the generic converter over the types found.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Chooses the converter of a host type.</summary>
internal static class Converters
{
    private static readonly ConcurrentDictionary<Type, IConverter> Known = new();

    /// <summary>
    /// GetOrAdd may run this factory twice when threads race, but both runs read the same static
    /// field and so get the same converter.
    /// </summary>
    public static IConverter For(Type type) => Known.GetOrAdd(type, static type =>
        (IConverter)typeof(Converter<>).MakeGenericType(type).GetField(nameof(Converter<int>.Instance))!.GetValue(null)!);

    public static object Create(Type type)
    {
        if (type == typeof(object))
            return new AnyConverter();
        if (type == typeof(bool))
            return new BooleanConverter();
        if (type == typeof(string))
            return new TextConverter();
        if (type == typeof(LuaTable))
            return new TableConverter();
        if (type == typeof(LuaFunction))
            return new FunctionConverter();
        // Must come before the list test, since byte[] is also an array and would otherwise become
        // a list of numbers.
        if (type == typeof(byte[]))
            return new BytesConverter();
        if (type == typeof(Type))
            return new ClassConverter();
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Make(typeof(NullableConverter<>), inner);
        if (type.IsEnum)
            return Make(typeof(EnumConverter<>), type);
        // IsPrimitive is also true for char, nint and nuint, which are kept out here; bool was
        // taken above.
        if (type.IsPrimitive && type != typeof(char) && type != typeof(nint) && type != typeof(nuint))
            return Make(typeof(NumberConverter<>), type);
        if (type == typeof(JsonElement))
            return new JsonElementConverter();
        if (type.IsAssignableTo(typeof(JsonNode)))
            return Make(typeof(JsonConverter<>), type);
        if (type.IsAssignableTo(typeof(Delegate)))
            return Make(typeof(CallbackConverter<>), type);
        if (ItemOf(type) is { } item)
            return Make(typeof(ListConverter<,>), type, item);
        if (VectorLayout.Fits(type))
            return Make(typeof(VectorConverter<>), type);
        if (PlainOf(type) is { } plain)
            return Make(typeof(DisguiseConverter<,>), type, plain);
        // Whatever no earlier test claimed is passed as a host object.
        return Make(typeof(HostObjectConverter<>), type);
    }

    /// <summary>What an array holds, or a type that a list can stand for.</summary>
    private static Type? ItemOf(Type type)
    {
        if (type.IsSZArray)
            return type.GetElementType();
        // Only a single type argument can name an item, so a Dictionary with its two is ruled out
        // here.
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item])
            return null;
        // IEnumerable<int> accepts a List<int> and yields int; HashSet<int> does not and yields
        // null.
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    /// <summary>The number or text that a value type turns into and comes from by itself, if it is such a type.</summary>
    private static Type? PlainOf(Type type)
    {
        if (!type.IsValueType)
            return null;
        var conversions = type.GetMember("op_Implicit", BindingFlags.Public | BindingFlags.Static).Cast<MethodInfo>().ToArray();
        // Both directions are required, because DisguiseConverter binds one operator for reading
        // and one for writing. A struct that converts to int and from int yields int; with only
        // one of the two it yields null.
        return conversions
            .Where(c => c.GetParameters()[0].ParameterType == type && (c.ReturnType.IsPrimitive || c.ReturnType == typeof(string)))
            .Select(c => c.ReturnType)
            .FirstOrDefault(plain => conversions.Any(c => c.GetParameters()[0].ParameterType == plain));
    }

    private static object Make(Type converter, params Type[] types) => Activator.CreateInstance(converter.MakeGenericType(types))!;
}
