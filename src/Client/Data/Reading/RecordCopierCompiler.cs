using System.Linq.Expressions;
using System.Reflection;

namespace GameHost;

/// <summary>Compiles methods that copy records field by field.</summary>
public static class RecordCopierCompiler
{
    /// <summary>
    /// Compiles a function that copies the selected public fields from one record to another.
    /// Objects in these fields are shared, not cloned.
    /// </summary>
    public static Action<T, T> CreateCopier<T>(Func<FieldInfo, bool> isCopied)
    {
        var from = Expression.Parameter(typeof(T));
        var to = Expression.Parameter(typeof(T));
        var copies = typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance).Where(isCopied)
            .Select(field => Expression.Assign(Expression.Field(to, field), Expression.Field(from, field)));
        return Expression.Lambda<Action<T, T>>(Expression.Block(typeof(void), copies), from, to).Compile();
    }
}
