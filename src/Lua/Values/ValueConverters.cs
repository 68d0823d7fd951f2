/*
 * Maps each host type to a converter by running through a fixed list of tests, the first match
 * deciding. Create serves the static Instance field of ValueConverter<T>, while For finds that
 * field by reflection for callers that hold only a Type. Types that match no test are passed as
 * host objects.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lua;

/// <summary>Creates the converter for each host type.</summary>
internal static class ValueConverters
{
    /// <summary>
    /// Holds the same objects as the Instance fields, to spare repeated reflection.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, IValueConverter> Cache = new();

    /// <summary>
    /// Goes through Instance rather than Create, so generic and run-time callers share one
    /// converter per type.
    /// </summary>
    public static IValueConverter For(Type type) => Cache.GetOrAdd(type, static type =>
        (IValueConverter)typeof(ValueConverter<>).MakeGenericType(type).GetField(nameof(ValueConverter<int>.Instance))!.GetValue(null)!);

    /// <summary>
    /// The result is untyped because the type argument is known only at run time; the cast in
    /// Instance checks it. New cases belong above any broader test that would also match them.
    /// </summary>
    public static object Create(Type type)
    {
        if (type == typeof(object))
            return new AnyConverter();
        if (type == typeof(bool))
            return new BooleanConverter();
        if (type == typeof(string))
            return new StringConverter();
        if (type == typeof(LuaTable))
            return new LuaTableConverter();
        if (type == typeof(LuaFunction))
            return new LuaFunctionConverter();
        // Comes before the list test because byte[] is an array as well and would be copied as a
        // list.
        if (type == typeof(byte[]))
            return new BytesConverter();
        if (type == typeof(Type))
            return new ClassConverter();
        // The converter is built for the inner type: int? gives NullableConverter<int>.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return CreateConverter(typeof(NullableConverter<>), inner);
        if (type.IsEnum)
            return CreateConverter(typeof(EnumConverter<>), type);
        // The number converter needs INumber, which bool lacks, so bool has to be handled earlier.
        // char, nint and nuint match no later test and fall through to host objects.
        if (type.IsPrimitive && type != typeof(char) && type != typeof(nint) && type != typeof(nuint))
            return CreateConverter(typeof(NumberConverter<>), type);
        if (type == typeof(JsonElement))
            return new JsonElementConverter();
        if (type.IsAssignableTo(typeof(JsonNode)))
            return CreateConverter(typeof(JsonConverter<>), type);
        if (type.IsAssignableTo(typeof(Delegate)))
            return CreateConverter(typeof(CallbackConverter<>), type);
        if (ElementTypeOf(type) is { } item)
            return CreateConverter(typeof(ListConverter<,>), type, item);
        if (VectorLayout.Fits(type))
            return CreateConverter(typeof(VectorConverter<>), type);
        if (WrappedTypeOf(type) is { } plain)
            return CreateConverter(typeof(WrapperStructConverter<,>), type, plain);
        return CreateConverter(typeof(HostObjectConverter<>), type);
    }

    /// <summary>
    /// Returns the element type of an array type, or of a collection interface that List implements; null for all other types.
    /// </summary>
    private static Type? ElementTypeOf(Type type)
    {
        if (type.IsSZArray)
            return type.GetElementType();
        // Dictionary<string, int> stops here, as it has two type arguments.
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item])
            return null;
        // IEnumerable<string> yields string because List<string> implements it; Queue<string>
        // yields null.
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    /// <summary>
    /// Returns the number or string type that a struct converts to and from implicitly, as SafeInt does with int; null if there is none.
    /// </summary>
    private static Type? WrappedTypeOf(Type type)
    {
        if (!type.IsValueType)
            return null;
        // The overloads share one name, so they are fetched together and told apart by their
        // types.
        var conversions = type.GetMember("op_Implicit", BindingFlags.Public | BindingFlags.Static).Cast<MethodInfo>().ToArray();
        // Takes the first plain type that the struct converts to and that another operator
        // converts back from. A struct with operators to int and from int gives int; with only the
        // first, null.
        return conversions
            .Where(c => c.GetParameters()[0].ParameterType == type && (c.ReturnType.IsPrimitive || c.ReturnType == typeof(string)))
            .Select(c => c.ReturnType)
            .FirstOrDefault(plain => conversions.Any(c => c.GetParameters()[0].ParameterType == plain));
    }

    /// <summary>
    /// Pass the types in the order in which the converter declares them.
    /// </summary>
    private static object CreateConverter(Type converter, params Type[] types) =>
        Activator.CreateInstance(converter.MakeGenericType(types))!;
}
