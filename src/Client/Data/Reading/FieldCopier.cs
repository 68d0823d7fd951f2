using System.Linq.Expressions;
using System.Reflection;

namespace GameHost;

/// <summary>Copying records field by field.</summary>
public static class FieldCopier
{
    /// <summary>A method that copies the chosen public fields of its first record into the second, references as they are.</summary>
    public static Action<T, T> CreateCopier<T>(Func<FieldInfo, bool> isCopied)
    {
        var from = Expression.Parameter(typeof(T));
        var to = Expression.Parameter(typeof(T));
        var copies = typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance).Where(isCopied)
            .Select(field => Expression.Assign(Expression.Field(to, field), Expression.Field(from, field)));
        return Expression.Lambda<Action<T, T>>(Expression.Block(typeof(void), copies), from, to).Compile();
    }
}
