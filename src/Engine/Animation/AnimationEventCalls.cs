/*
 * Delivers an animation event to the components of an object by calling the public method it
 * names. Send asks FindCall for a delegate per component class, and Compile builds it by
 * reflection and an expression tree on the first request. The results stay in a static dictionary
 * without a lock, so events must be sent from one thread at a time.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>Brings events to components. The method of a class is looked up once and then called directly.</summary>
internal static class AnimationEventCalls
{
    /// <summary>
    /// A null value records that the class has no suitable method, so a failed search is not
    /// repeated either.
    /// </summary>
    private static readonly Dictionary<(Type Component, string Function), Action<Component, AnimationEvent>?> Calls = [];

    public static void Send(SceneObject target, AnimationEvent sent)
    {
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            // Checked right before each call, so a component destroyed by an earlier one's method
            // is skipped.
            if (component.IsDestroyed || FindCall(component.GetType(), sent.Function) is not { } call)
                continue;
            // An exception is logged and the remaining components still receive the event.
            try
            {
                call(component, sent);
            }
            catch (Exception failure)
            {
                Log.Failure($"animation event {sent.Function} of {component.Describe()}", failure);
            }
        }
    }

    private static Action<Component, AnimationEvent>? FindCall(Type type, string function)
    {
        if (!Calls.TryGetValue((type, function), out var call))
            Calls[(type, function)] = call = Compile(type, function);
        return call;
    }

    /// <summary>Of several methods of the name the most derived is called; of overloads the one that takes the most.</summary>
    private static Action<Component, AnimationEvent>? Compile(Type type, string function)
    {
        var component = Expression.Parameter(typeof(Component));
        var sent = Expression.Parameter(typeof(AnimationEvent));
        // Depth outweighs rank: a derived class's Hit() is chosen over its base's
        // Hit(AnimationEvent), although their ranks are 4 and 0.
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

    /// <summary>
    /// IndexOf yields 0 to 3, or -1 for another type, which Compile filters out.
    /// </summary>
    private static int Rank(MethodInfo method) => method.GetParameters() switch
    {
        [] => 4,
        [var only] => Array.IndexOf([typeof(AnimationEvent), typeof(int), typeof(float), typeof(string)], only.ParameterType),
        _ => -1,
    };

    private static Expression Argument(Type asked, Expression sent)
    {
        if (asked == typeof(AnimationEvent))
            return sent;
        // Rank has admitted only four parameter types, so what remains here is string.
        return Expression.Property(sent, asked == typeof(int) ? nameof(AnimationEvent.Int)
            : asked == typeof(float) ? nameof(AnimationEvent.Float) : nameof(AnimationEvent.Text));
    }

    private static int Depth(Type type) => type.BaseType is { } above ? Depth(above) + 1 : 0;
}
