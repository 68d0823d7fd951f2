using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;
using GameHost;

namespace Desktop;

/// <summary>
/// Compiles the whole game on another core while it runs, since the first frame of a battle alone needs some 800 methods. It calls none
/// of them, and prepares no class for use: that stays with the main thread.
/// </summary>
internal static class BackgroundJit
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly
        | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>By then the start, which needs the cores itself, is over, and the first battle is still far.</summary>
    private static readonly TimeSpan Delay = TimeSpan.FromSeconds(3);

    public static void Start() => new Thread(TryCompile) { IsBackground = true }.Start();

    /// <summary>What cannot be loaded here fails on the main thread too, which can tell the player.</summary>
    private static void TryCompile()
    {
        try
        {
            Compile();
        }
        catch (Exception exception)
        {
            Log.Warning($"The game is not compiled ahead: {exception.Message}");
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
            // It is compiled when it is called, and fails there if it must; nobody waits for it here.
        }
    }

    /// <summary>The runtime itself makes the methods of delegates.</summary>
    private static bool IsCompilable(Type type) => !type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate));

    private static IEnumerable<MethodBase> MethodsOf(Type type) =>
        type.GetMembers(Own).OfType<MethodBase>().Where(static method => !method.IsAbstract && !method.ContainsGenericParameters);

    /// <summary>The lists, dictionaries and so on that a type works with: each is compiled anew for what it holds.</summary>
    private static IEnumerable<Type> GenericTypesUsedBy(Type type) => type.GetFields(Own).Select(static field => field.FieldType)
        .Concat(MethodsOf(type).SelectMany(static method => method.GetMethodBody()?.LocalVariables ?? [])
        .Select(static local => local.LocalType))
        .Where(static used => used.IsConstructedGenericType && !used.IsInterface);
}
