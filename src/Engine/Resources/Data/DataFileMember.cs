/*
 * Looks up a public instance member by its exact, case-sensitive name and pairs its type with its
 * reflection setter.
 */
namespace Engine;

/// <summary>A public field or property that data files can set.</summary>
internal sealed record DataFileMember(Type Type, Action<object, object?> Set)
{
    public static DataFileMember? Find(Type type, string name)
    {
        if (type.GetField(name) is { IsInitOnly: false, IsStatic: false } field)
            return new DataFileMember(field.FieldType, field.SetValue);
        // An init-only property passes too, because its setter is public.
        if (type.GetProperty(name) is { SetMethod: { IsPublic: true, IsStatic: false } } property)
            return new DataFileMember(property.PropertyType, property.SetValue);
        return null;
    }
}
