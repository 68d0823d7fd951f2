namespace Lua;

/// <summary>Chooses the converter of a host type.</summary>
internal static class Converters
{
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
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Make(typeof(NullableConverter<>), inner);
        if (type.IsPrimitive && type != typeof(char) && type != typeof(nint) && type != typeof(nuint))
            return Make(typeof(NumberConverter<>), type);
        return Make(typeof(HostObjectConverter<>), type);
    }

    private static object Make(Type converter, Type type) => Activator.CreateInstance(converter.MakeGenericType(type))!;
}
