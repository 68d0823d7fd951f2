using System.Reflection;

namespace GameHost;

/// <summary>The field belongs to its record: a copy of another one leaves it alone.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;

/// <summary>Only what stands at the top of a skill has this; copies of what stands below are made without it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TopLevelOnlyAttribute : Attribute;

/// <summary>Copies the records of skills, so that every owner of a skill can change his own.</summary>
internal static class SkillRecordCloner<T> where T : class, new()
{
    /// <summary>Copies numbers and texts from the first record into the second.</summary>
    public static readonly Action<T, T> CopyValues = FieldCopier.CreateCopier<T>(IsCopied);

    /// <summary>As <see cref="CopyValues"/>, for a record that stands below another.</summary>
    public static readonly Action<T, T> CopyValuesToChild =
        FieldCopier.CreateCopier<T>(f => IsCopied(f) && !f.IsDefined(typeof(TopLevelOnlyAttribute)));

    public static T Copy(T source)
    {
        var copy = new T();
        CopyValues(source, copy);
        return copy;
    }

    private static bool IsCopied(FieldInfo field) =>
        (field.FieldType.IsValueType || field.FieldType == typeof(string)) && !field.IsDefined(typeof(NotCopiedAttribute));
}

internal static class SkillListCopier
{
    /// <summary>A list of its own with the same values; <paramref name="kept"/> when there are none.</summary>
    public static List<T>? Copy<T>(List<T>? source, List<T>? kept) => source is { Count: > 0 } ? [.. source] : kept;

    /// <summary>A list of copies; <paramref name="kept"/> when there is nothing to copy.</summary>
    public static List<T>? Copy<T>(List<T>? source, List<T>? kept, Func<T, T> copy) =>
        source is { Count: > 0 } ? [.. source.Select(copy)] : kept;
}
