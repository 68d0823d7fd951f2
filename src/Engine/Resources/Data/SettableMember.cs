/*
 * Finds a writable public instance member through reflection; DataFileValueConverter caches the
 * result per type and name, even null.
 */
namespace Engine;

/// <summary>A public field or property that data files can set.</summary>
internal sealed record SettableMember(Type Type, Action<object, object?> Set)
{
    public static SettableMember? Find(Type type, string name)
    {
        // Readonly, const and static fields do not match.
        if (type.GetField(name) is { IsInitOnly: false, IsStatic: false } field)
            return new SettableMember(field.FieldType, field.SetValue);
        if (type.GetProperty(name) is { SetMethod: { IsPublic: true, IsStatic: false } } property)
            return new SettableMember(property.PropertyType, property.SetValue);
        return null;
    }
}
