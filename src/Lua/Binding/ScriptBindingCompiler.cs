using System.Linq.Expressions;
using System.Reflection;

namespace Lua;

/// <summary>Compiles host members into delegates that read the script's arguments and push the results.</summary>
internal static class ScriptBindingCompiler
{
    private static readonly ParameterExpression State = Expression.Parameter(typeof(LuaState));

    public static HostFunctionBody CompileReader(MemberInfo member) =>
        Compile(Push(Expression.MakeMemberAccess(Target(member), member)), Expression.Constant(1));

    /// <summary>
    /// Compiles the function by which scripts set a field or property. It takes the new value from its last argument, because scripts can
    /// set a static member through its class or through an object.
    /// </summary>
    public static HostFunctionBody CompileWriter(MemberInfo member)
    {
        var access = Expression.MakeMemberAccess(Target(member), member);
        var last = Expression.Property(State, nameof(LuaState.ArgumentCount));
        return Compile(Expression.Assign(access, Argument(access.Type, last, "value")), Expression.Constant(0));
    }

    /// <summary>
    /// Compiles a call to a method or constructor. Each parameter takes a position among the script's arguments, even an <c>out</c>
    /// parameter. The result is followed by the new values of all parameters that are passed by reference.
    /// </summary>
    public static HostFunctionBody CompileCall(MethodBase method)
    {
        var first = method.IsStatic || method.IsConstructor ? 1 : 2;
        var variables = new List<ParameterExpression>();
        var steps = new List<Expression>();
        var arguments = new List<Expression>();
        var results = new List<Expression>();
        foreach (var parameter in method.GetParameters())
        {
            var value = Argument(parameter, first + parameter.Position);
            if (!parameter.ParameterType.IsByRef && !parameter.IsDefined(typeof(InOutAttribute)))
            {
                arguments.Add(value);
                continue;
            }
            var variable = Expression.Variable(value.Type);
            variables.Add(variable);
            steps.Add(Expression.Assign(variable, value));
            arguments.Add(variable);
            results.Add(Push(variable));
        }

        Expression call = method is ConstructorInfo constructor
            ? Expression.New(constructor, arguments)
            : Expression.Call(Target(method), (MethodInfo)method, arguments);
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
            return parameter.IsOut
                ? Expression.Default(type.GetElementType()!)
                : WithDefaultList(Argument(type.GetElementType()!, index, name));
        if (parameter.IsDefined(typeof(ParamArrayAttribute)))
            return CallState(nameof(LuaState.ParamsArguments), type.GetElementType()!, Expression.Constant(index));
        if (!parameter.HasDefaultValue)
            return Argument(type, index, name);
        Expression defaultValue = parameter.DefaultValue is { } value ? Expression.Constant(value, type) : Expression.Default(type);
        var isOmitted = Expression.Call(State, nameof(LuaState.IsNil), null, Expression.Constant(index));
        return Expression.Condition(isOmitted, defaultValue, Argument(type, index, name));
    }

    /// <summary>
    /// Makes an argument expression of a list type return a new list instead of null, because scripts pass nil for a list that the called
    /// method fills by reference.
    /// </summary>
    private static Expression WithDefaultList(Expression value) =>
        value.Type.IsGenericType && value.Type.GetGenericTypeDefinition() == typeof(List<>)
            ? Expression.Coalesce(value, Expression.New(value.Type))
            : value;

    private static MethodCallExpression Argument(Type type, int index, string name) => Argument(type, Expression.Constant(index), name);

    private static MethodCallExpression Argument(Type type, Expression index, string name) =>
        CallState(nameof(LuaState.Argument), type, index, Expression.Constant(name));

    private static Expression Push(Expression value) => CallState(nameof(LuaState.Push), value.Type, value);

    /// <summary>The object of an instance member, or null for a static one. A boxed struct is changed in its box.</summary>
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

    private static HostFunctionBody Compile(params Expression[] steps) =>
        new TieredCompiledFunction(Expression.Lambda<Func<LuaState, int>>(Expression.Block(steps), State)).Run;

    /// <summary>
    /// Most members are used only a few times, and compiling one would block the game for a millisecond. So each is interpreted until it is
    /// used often, and then compiled on a worker thread.
    /// </summary>
    private sealed class TieredCompiledFunction(Expression<Func<LuaState, int>> code)
    {
        private const int CompileThreshold = 30;

        private volatile Func<LuaState, int> current = code.Compile(preferInterpretation: true);
        private int useCount;

        public int Run(LuaState state)
        {
            if (useCount <= CompileThreshold && ++useCount == CompileThreshold)
                ThreadPool.UnsafeQueueUserWorkItem(static function => function.Compile(), this, preferLocal: false);
            return current(state);
        }

        private void Compile() => current = code.Compile();
    }
}
