using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;
using GameHost;

namespace Desktop;

/// <summary>
/// Compiles all game code on a background thread: the first frame of a battle alone needs some 800 methods. It neither calls a method nor
/// runs a static constructor; both stay with the main thread.
/// </summary>
internal static class BackgroundJit
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly
        | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Start-up needs all cores, and is over by then; the first battle is still to come.</summary>
    private static readonly TimeSpan Delay = TimeSpan.FromSeconds(3);

    public static void Start() => new Thread(TryCompile) { IsBackground = true }.Start();

    /// <summary>
    /// Compiles the program's methods before they are first called. Errors are only logged: what cannot be loaded here fails on the main
    /// thread too, which shows the player a message.
    /// </summary>
    private static void TryCompile()
    {
        try
        {
            Compile();
        }
        catch (Exception exception)
        {
            Log.Warning($"Background compilation has stopped: {exception.Message}");
        }
    }

    private static void Compile()
    {
        Thread.Sleep(Delay);
        Type[] types = [.. typeof(BattleManager).Assembly.GetTypes(), .. typeof(Game).Assembly.GetTypes()];
        types = [.. types.Where(IsCompilable)];
        foreach (var type in types.Concat(types.SelectMany(GenericTypesUsedBy).Distinct().Where(IsCompilable)))
        {
            var arguments = Array.ConvertAll(type.GetGenericArguments(), static argument => argument.TypeHandle);
            foreach (var method in MethodsOf(type))
                TryPrepare(method, arguments);
        }
    }

    private static void TryPrepare(MethodBase method, RuntimeTypeHandle[] arguments)
    {
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle, arguments);
        }
        catch (Exception)
        {
            // If the method cannot be compiled, its first call throws on the calling thread.
        }
    }

    /// <summary>Returns whether the type's methods can be compiled in advance. The runtime itself generates those of delegates.</summary>
    private static bool IsCompilable(Type type) => !type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate));

    private static IEnumerable<MethodBase> MethodsOf(Type type) =>
        type.GetMembers(Own).OfType<MethodBase>().Where(static method => !method.IsAbstract && !method.ContainsGenericParameters);

    /// <summary>
    /// Returns the closed generic types, such as lists and dictionaries, of a type's fields and local variables. Each needs compiled code
    /// of its own.
    /// </summary>
    private static IEnumerable<Type> GenericTypesUsedBy(Type type) => type.GetFields(Own)
        .Select(static field => field.FieldType)
        .Concat(MethodsOf(type)
            .SelectMany(static method => method.GetMethodBody()?.LocalVariables ?? [])
            .Select(static local => local.LocalType))
        .Where(static used => used.IsConstructedGenericType && !used.IsInterface);
}
