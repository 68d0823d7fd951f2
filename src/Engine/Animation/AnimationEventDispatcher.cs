using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// Calls the methods of components that animation events name. Each method is looked up once per class and compiled to a delegate.
/// </summary>
internal static class AnimationEventDispatcher
{
    /// <summary>
    /// Delegates that call the method of an animation event, by the method's name and then by component class. Null if the class has no
    /// such method.
    /// </summary>
    private static readonly Dictionary<string, Dictionary<Type, Action<Component, AnimationEvent>?>> Calls = [];

    public static void Send(SceneObject target, AnimationEvent clipEvent)
    {
        if (!Calls.TryGetValue(clipEvent.Function, out var calls))
            Calls[clipEvent.Function] = calls = [];
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (!calls.TryGetValue(component.GetType(), out var call))
                calls[component.GetType()] = call = Compile(component.GetType(), clipEvent.Function);
            if (call is null || component.IsDestroyed)
                continue;
            try
            {
                call(component, clipEvent);
            }
            catch (Exception exception)
            {
                Log.Failure($"animation event {clipEvent.Function} of {component.Describe()}", exception);
            }
        }
    }

    /// <summary>
    /// Creates a delegate that calls a component's public method with this name; null if the class has none. Of several overloads it takes
    /// that of the most derived class and, within one class, the one with the most preferred parameter, see <see cref="Rank"/>.
    /// </summary>
    private static Action<Component, AnimationEvent>? Compile(Type type, string function)
    {
        var component = Expression.Parameter(typeof(Component));
        var clipEvent = Expression.Parameter(typeof(AnimationEvent));
        var choices =
            from method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance)
            where method.Name == function
            let rank = Rank(method)
            where rank >= 0
            orderby Depth(method.DeclaringType!) descending, rank
            select method;
        if (choices.FirstOrDefault() is not { } chosen)
            return null;
        var arguments = chosen.GetParameters().Select(p => Argument(p.ParameterType, clipEvent));
        var body = Expression.Call(Expression.Convert(component, chosen.DeclaringType!), chosen, arguments);
        return Expression.Lambda<Action<Component, AnimationEvent>>(body, component, clipEvent).Compile();
    }

    /// <summary>
    /// Preference of an overload by what it receives: the whole event, an integer, a float, a text or nothing. Lower is better, −1 if it
    /// cannot be called.
    /// </summary>
    private static int Rank(MethodInfo method) => method.GetParameters() switch
    {
        [] => 4,
        [var only] => Array.IndexOf([typeof(AnimationEvent), typeof(int), typeof(float), typeof(string)], only.ParameterType),
        _ => -1,
    };

    private static Expression Argument(Type parameterType, Expression sentEvent)
    {
        if (parameterType == typeof(AnimationEvent))
            return sentEvent;
        return Expression.Property(
            sentEvent,
            parameterType == typeof(int) ? nameof(AnimationEvent.Int)
            : parameterType == typeof(float) ? nameof(AnimationEvent.Float)
            : nameof(AnimationEvent.Text));
    }

    private static int Depth(Type type) => type.BaseType is { } above ? Depth(above) + 1 : 0;
}
