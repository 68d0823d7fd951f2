using System.Reflection;

namespace GameHost;

/// <summary>Marks a field that belongs to its own record and is never copied.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NeverCloneFieldAttribute : Attribute;

/// <summary>Marks a field that is used only at the top level of a skill, and is not copied to child records.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedToChildRecordsAttribute : Attribute;

/// <summary>Copies the records of skills, so that each owner of a skill can modify its own.</summary>
internal static class SkillRecordCloner<T> where T : class, new()
{
    /// <summary>
    /// Copies all numbers, texts and other plain values from the first record to the second, but no lists, no nested records and no fields
    /// marked <see cref="NeverCloneFieldAttribute"/>.
    /// </summary>
    public static readonly Action<T, T> CopyValues = RecordCopierCompiler.CreateCopier<T>(IsCopied);

    /// <summary>Like <see cref="CopyValues"/>, for a record that is the child of another.</summary>
    public static readonly Action<T, T> CopyValuesToChild =
        RecordCopierCompiler.CreateCopier<T>(f => IsCopied(f) && !f.IsDefined(typeof(NotCopiedToChildRecordsAttribute)));

    public static T Copy(T source)
    {
        var copy = new T();
        CopyValues(source, copy);
        return copy;
    }

    private static bool IsCopied(FieldInfo field) =>
        (field.FieldType.IsValueType || field.FieldType == typeof(string)) && !field.IsDefined(typeof(NeverCloneFieldAttribute));
}

internal static class SkillRecordListCloner
{
    /// <summary>Returns a new list with the same values, or <paramref name="kept"/> when the source is null or empty.</summary>
    public static List<T>? Copy<T>(List<T>? source, List<T>? kept) => source is { Count: > 0 } ? [.. source] : kept;

    /// <summary>Returns a list of copies, or <paramref name="kept"/> when the source is null or empty.</summary>
    public static List<T>? Copy<T>(List<T>? source, List<T>? kept, Func<T, T> copy) =>
        source is { Count: > 0 } ? [.. source.Select(copy)] : kept;
}
