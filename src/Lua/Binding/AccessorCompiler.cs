using System.Linq.Expressions;
using System.Reflection;

namespace Lua;

/// <summary>Turns a host member into compiled code that reads the script's arguments and pushes the results.</summary>
internal static class AccessorCompiler
{
    private static readonly ParameterExpression State = Expression.Parameter(typeof(LuaState));

    public static MemberAccessor Reader(MemberInfo member) =>
        Compile(Push(Expression.MakeMemberAccess(Target(member), member)), Expression.Constant(1));

    /// <summary>The value comes last, since a static member is written through its class or through any object of it.</summary>
    public static MemberAccessor Writer(MemberInfo member)
    {
        var access = Expression.MakeMemberAccess(Target(member), member);
        var last = Expression.Property(State, nameof(LuaState.ArgumentCount));
        return Compile(Expression.Assign(access, Argument(access.Type, last, "value")), Expression.Constant(0));
    }

    /// <summary>
    /// A method or constructor. Every parameter has its place among the script's arguments, also one that only gives
    /// something back; after the result come the new values of all that are passed by reference.
    /// </summary>
    public static MemberAccessor Call(MethodBase method)
    {
        var first = method.IsStatic || method.IsConstructor ? 1 : 2;
        var variables = new List<ParameterExpression>();
        var steps = new List<Expression>();
        var given = new List<Expression>();
        var results = new List<Expression>();
        foreach (var parameter in method.GetParameters())
        {
            var value = Argument(parameter, first + parameter.Position);
            if (!parameter.ParameterType.IsByRef && !parameter.IsDefined(typeof(InOutAttribute)))
            {
                given.Add(value);
                continue;
            }
            var place = Expression.Variable(value.Type);
            variables.Add(place);
            steps.Add(Expression.Assign(place, value));
            given.Add(place);
            results.Add(Push(place));
        }

        Expression call = method is ConstructorInfo constructor
            ? Expression.New(constructor, given)
            : Expression.Call(Target(method), (MethodInfo)method, given);
        if (call.Type != typeof(void))
        {
            var result = Expression.Variable(call.Type);
            variables.Add(result);
            call = Expression.Assign(result, call);
            results.Insert(0, Push(result));
        }
        steps.Add(call);
        steps.AddRange(results);
        steps.Add(Expression.Constant(results.Count));
        return Compile(Expression.Block(variables, steps));
    }

    private static Expression Argument(ParameterInfo parameter, int index)
    {
        var type = parameter.ParameterType;
        var name = parameter.Name ?? "argument";
        if (type.IsByRef)
            return parameter.IsOut ? Expression.Default(type.GetElementType()!)
                : WithDefaultList(Argument(type.GetElementType()!, index, name));
        if (parameter.IsDefined(typeof(ParamArrayAttribute)))
            return CallState(nameof(LuaState.RestArguments), type.GetElementType()!, Expression.Constant(index));
        if (!parameter.HasDefaultValue)
            return Argument(type, index, name);
        Expression standard = parameter.DefaultValue is { } value ? Expression.Constant(value, type) : Expression.Default(type);
        var isLeftOut = Expression.Call(State, nameof(LuaState.IsNil), null, Expression.Constant(index));
        return Expression.Condition(isLeftOut, standard, Argument(type, index, name));
    }

    /// <summary>A script may leave it to the host to make the list that a method fills and hands back.</summary>
    private static Expression WithDefaultList(Expression value) =>
        value.Type.IsGenericType && value.Type.GetGenericTypeDefinition() == typeof(List<>)
            ? Expression.Coalesce(value, Expression.New(value.Type))
            : value;

    private static MethodCallExpression Argument(Type type, int index, string name) => Argument(type, Expression.Constant(index), name);

    private static MethodCallExpression Argument(Type type, Expression index, string name) =>
        CallState(nameof(LuaState.Argument), type, index, Expression.Constant(name));

    private static Expression Push(Expression value) => CallState(nameof(LuaState.Push), value.Type, value);

    /// <summary>The object of an instance member. A boxed value is changed in its box.</summary>
    private static Expression? Target(MemberInfo member)
    {
        if (IsStatic(member))
            return null;
        var type = member.DeclaringType!;
        var held = CallState(nameof(LuaState.Target), type);
        return type.IsValueType ? Expression.Unbox(held, type) : Expression.Convert(held, type);
    }

    private static bool IsStatic(MemberInfo member) => member switch
    {
        FieldInfo field => field.IsStatic,
        PropertyInfo property => (property.GetMethod ?? property.SetMethod)!.IsStatic,
        _ => ((MethodBase)member).IsStatic,
    };

    private static MethodCallExpression CallState(string method, Type type, params Expression[] arguments) =>
        Expression.Call(State, method, [type], arguments);

    private static MemberAccessor Compile(params Expression[] steps) =>
        new LazyAccessor(Expression.Lambda<Func<LuaState, int>>(Expression.Block(steps), State)).Run;

    /// <summary>
    /// Most members are used a few times only, and compiling one takes a millisecond in which the game stands still. So they are
    /// interpreted, until one proves busy: then it is compiled beside the game.
    /// </summary>
    private sealed class LazyAccessor(Expression<Func<LuaState, int>> code)
    {
        private const int CompileThreshold = 30;

        private volatile Func<LuaState, int> interpreted = code.Compile(preferInterpretation: true);
        private int useCount;

        public int Run(LuaState state)
        {
            if (useCount <= CompileThreshold && ++useCount == CompileThreshold)
                ThreadPool.UnsafeQueueUserWorkItem(static lazyAccessor => lazyAccessor.Compile(), this, preferLocal: false);
            return interpreted(state);
        }

        private void Compile() => interpreted = code.Compile();
    }
}
