using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>Converts values of data files to C# types: simple types, vectors, colours, lists, and classes with public members.</summary>
public static class DataFileValueConverter
{
    /// <summary>Returns the scene object, component or asset of the given type that a value in a data file refers to.</summary>
    public delegate EngineObject? ReferenceLookup(DataFileNode node, Type type);

    private static readonly Dictionary<Type, Func<DataFileNode, object>> Converters = new()
    {
        [typeof(string)] = node => node.Text,
        [typeof(bool)] = node => node.Flag,
        [typeof(int)] = node => node.Integer,
        [typeof(float)] = node => node.Number,
        [typeof(double)] = node => node.PreciseNumber,
        [typeof(Color)] = ReadColor,
        [typeof(Vector2)] = node => new Vector2(ReadNumbers(node, 2)),
        [typeof(Vector3)] = node => new Vector3(ReadNumbers(node, 3)),
        [typeof(Vector4)] = node => new Vector4(ReadNumbers(node, 4)),
        [typeof(Quaternion)] = node => RotationMath.FromEuler(new Vector3(ReadNumbers(node, 3))),
    };

    private static readonly ConcurrentDictionary<(Type, string), SettableMember?> Members = [];

    /// <summary>
    /// Converts a value of a data file to the C# type T. If the type contains scene objects, components or assets,
    /// <paramref name="lookup"/> finds them; without it they are null.
    /// </summary>
    /// <exception cref="DataFileFormatException">The value cannot be converted to the type.</exception>
    public static T Read<T>(this DataFileNode node, ReferenceLookup? lookup = null) => (T)node.Read(typeof(T), lookup)!;

    /// <summary>Like <see cref="Read{T}"/>, for a type that is only known at run time.</summary>
    public static object? Read(this DataFileNode node, Type type, ReferenceLookup? lookup = null)
    {
        if (node.Kind == DataFileNodeKind.Null)
            return null;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (Converters.TryGetValue(type, out var read))
            return read(node);
        if (type.IsEnum)
            return ReadEnum(node, type);
        if (typeof(EngineObject).IsAssignableFrom(type))
            return lookup?.Invoke(node, type);
        if (ElementOf(type) is { } element)
            return ReadList(node, type, element, lookup);
        return ReadRecord(node, type, lookup);
    }

    /// <summary>
    /// Assigns a value of a data file to the public member of <paramref name="target"/>
    /// that has the name of the value. Throws an exception if there is none.
    /// </summary>
    public static void SetMemberOf(this DataFileNode node, object target, ReferenceLookup? lookup = null)
    {
        var member = node.MemberFor(target.GetType());
        member.Set(target, node.Read(member.Type, lookup));
    }

    /// <summary>
    /// Returns the public field or settable property of a class that has the name of a value in a data file. Throws an exception if there
    /// is none.
    /// </summary>
    internal static SettableMember MemberFor(this DataFileNode node, Type type) =>
        Members.GetOrAdd((type, node.Key), static key => SettableMember.Find(key.Item1, key.Item2))
        ?? throw node.Error($"{type.Name} has no \"{node.Key}\" that can be set");

    private static object ReadEnum(DataFileNode node, Type type) => Enum.TryParse(type, node.Text, out var value)
        ? value
        : throw node.Error($"\"{node.Text}\" is none of {string.Join(", ", Enum.GetNames(type))}");

    private static Type? ElementOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        return type.IsAssignableTo(typeof(IEnumerable)) && type.IsGenericType ? type.GetGenericArguments()[0] : null;
    }

    private static object ReadList(DataFileNode node, Type type, Type element, ReferenceLookup? lookup)
    {
        if (node.Kind != DataFileNodeKind.List)
            throw node.Error($"\"{node.Key}\" must be a list");
        var items = Array.CreateInstance(element, node.Items.Count);
        for (var i = 0; i < items.Length; i++)
            items.SetValue(node.Items[i].Read(element, lookup), i);
        return type.IsInstanceOfType(items) ? items : Activator.CreateInstance(type, items)!;
    }

    private static object ReadRecord(DataFileNode node, Type type, ReferenceLookup? lookup)
    {
        if (node.Kind != DataFileNodeKind.Group)
            throw node.Error($"\"{node.Key}\" must be a group with the members of {type.Name}");
        var record = Activator.CreateInstance(type)!;
        foreach (var item in node.Items)
            item.SetMemberOf(record, lookup);
        return record;
    }

    private static object ReadColor(DataFileNode node)
    {
        if (node.Kind == DataFileNodeKind.List)
        {
            var parts = ReadNumbers(node, 4);
            return new Color(parts[0], parts[1], parts[2], parts[3]);
        }
        try
        {
            return Color.Parse(node.Text);
        }
        catch (FormatException exception)
        {
            throw node.Error(exception.Message);
        }
    }

    private static float[] ReadNumbers(DataFileNode node, int count) => node.Kind == DataFileNodeKind.List && node.Items.Count == count
        ? [.. node.Items.Select(i => i.Number)]
        : throw node.Error($"\"{node.Key}\" must be a list of {count} numbers");
}
