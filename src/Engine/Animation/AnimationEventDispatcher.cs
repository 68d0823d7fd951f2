using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>Brings events to components. The method of a class is looked up once and then called directly.</summary>
internal static class AnimationEventDispatcher
{
    /// <summary>By function, then by class.</summary>
    private static readonly Dictionary<string, Dictionary<Type, Action<Component, AnimationEvent>?>> Calls = [];

    public static void Send(SceneObject target, AnimationEvent sent)
    {
        if (!Calls.TryGetValue(sent.Function, out var calls))
            Calls[sent.Function] = calls = [];
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (!calls.TryGetValue(component.GetType(), out var call))
                calls[component.GetType()] = call = Compile(component.GetType(), sent.Function);
            if (call is null || component.IsDestroyed)
                continue;
            try
            {
                call(component, sent);
            }
            catch (Exception exception)
            {
                Log.Failure($"animation event {sent.Function} of {component.Describe()}", exception);
            }
        }
    }

    /// <summary>Of several methods of the name the most derived is called; of overloads the one that takes the most.</summary>
    private static Action<Component, AnimationEvent>? Compile(Type type, string function)
    {
        var component = Expression.Parameter(typeof(Component));
        var sent = Expression.Parameter(typeof(AnimationEvent));
        var choices =
            from method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance)
            where method.Name == function
            let rank = Rank(method)
            where rank >= 0
            orderby Depth(method.DeclaringType!) descending, rank
            select method;
        if (choices.FirstOrDefault() is not { } chosen)
            return null;
        var arguments = chosen.GetParameters().Select(p => Argument(p.ParameterType, sent));
        var body = Expression.Call(Expression.Convert(component, chosen.DeclaringType!), chosen, arguments);
        return Expression.Lambda<Action<Component, AnimationEvent>>(body, component, sent).Compile();
    }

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
        return Expression.Property(sentEvent, parameterType == typeof(int) ? nameof(AnimationEvent.Int)
            : parameterType == typeof(float) ? nameof(AnimationEvent.Float) : nameof(AnimationEvent.Text));
    }

    private static int Depth(Type type) => type.BaseType is { } above ? Depth(above) + 1 : 0;
}
