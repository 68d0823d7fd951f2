/*
 * Adapts a script function to a delegate type known only at run time. Create reads the signature
 * of the type's Invoke method, closes the generic Notify or Invoke overload of matching size over
 * it, and binds that to a new target. Calls to the delegate then go through the overload to the
 * LuaFunction.
 */
namespace Lua;

/// <summary>
/// Target of the delegates that are created from script functions. Delegates without a return value report an error and return; those with
/// one throw it, because their caller needs the value.
/// </summary>
internal sealed class ScriptDelegateTarget(LuaFunction function)
{
    public LuaFunction Function => function;

    public static Delegate Create(Type type, LuaFunction function)
    {
        var invoke = type.GetMethod("Invoke")!;
        var arguments = invoke.GetParameters().Select(p => p.ParameterType).ToList();
        var name = nameof(Notify);
        if (invoke.ReturnType != typeof(void))
        {
            // The return type goes last because TResult is the last type parameter of Invoke:
            // Func<int, string> gives [int, string] and selects Invoke<T1, TResult>.
            arguments.Add(invoke.ReturnType);
            name = nameof(Invoke);
        }
        // GetMethods finds only public methods, so the overloads must stay public.
        var method = typeof(ScriptDelegateTarget).GetMethods()
            .FirstOrDefault(m => m.Name == name && m.GetGenericArguments().Length == arguments.Count)
            ?? throw new NotSupportedException($"A script function cannot be converted to {type.Name}, which has too many parameters.");
        // A plain Action selects the non-generic Notify, on which MakeGenericMethod would throw.
        if (arguments.Count > 0)
            method = method.MakeGenericMethod([.. arguments]);
        return method.CreateDelegate(type, new ScriptDelegateTarget(function));
    }

    public void Notify() => function.Notify();

    public void Notify<T1>(T1 first) => function.Notify(first);

    public void Notify<T1, T2>(T1 first, T2 second) => function.Notify(first, second);

    public void Notify<T1, T2, T3>(T1 first, T2 second, T3 third) => function.Notify(first, second, third);

    /// <summary>
    /// LuaFunction.Notify takes at most three arguments, so four go as objects through NotifyAny.
    /// </summary>
    public void Notify<T1, T2, T3, T4>(T1 first, T2 second, T3 third, T4 fourth) => function.NotifyAny(first, second, third, fourth);

    public TResult Invoke<TResult>() => function.Invoke<TResult>();

    public TResult Invoke<T1, TResult>(T1 first) => function.Invoke<T1, TResult>(first);

    public TResult Invoke<T1, T2, TResult>(T1 first, T2 second) => function.Invoke<T1, T2, TResult>(first, second);

    public TResult Invoke<T1, T2, T3, TResult>(T1 first, T2 second, T3 third) => function.Invoke<T1, T2, T3, TResult>(first, second, third);
}
