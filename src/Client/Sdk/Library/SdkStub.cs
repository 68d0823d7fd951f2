/*
 * Builds a table from native function names to managed function pointers, so that calls by name
 * reach methods of this process. Functions fills the table in three passes: names that share
 * Nothing, names that share Fail, and the methods here that carry UnmanagedCallersOnly. The
 * setters store the caller's function pointers in static fields, and login, logout, binding and
 * purchase later call them through InvokeCallback, so a setter has to run before the operation
 * that uses its pointer. Synchronisation parameters live in one dictionary shared by the whole
 * process, and texts cross the boundary through AllocateText and ReadText.
 */
using System.Reflection;
using System.Runtime.InteropServices;
using Engine;
using ResManager;

namespace Vrk;

/// <summary>
/// Replaces the platform's native library where it is not installed: guest account, no purchases, no voice. Each method implements the
/// native function of the same name. As in the library, strings are allocated on the C heap, and callbacks run on a separate thread.
/// </summary>
internal static unsafe partial class SdkStub
{
    private const int NotAvailable = -1;

    /// <summary>
    /// A handle rather than the dictionary itself, because CAccountGetAllSyncParam hands this value
    /// to native-style callers. Entries turns it back into the dictionary.
    /// </summary>
    private static readonly nint SyncParams = NewDictionary();
    private static delegate* unmanaged<int, byte*, void> loginFinished;
    private static delegate* unmanaged<int, void> logoutFinished;
    private static delegate* unmanaged<byte*, int, void> bindingFinished;
    private static delegate* unmanaged<int, byte*, void> purchaseFinished;

    /// <summary>Returns the addresses of the functions that replace those of the missing native library, by name.</summary>
    public static Dictionary<string, nint> Functions()
    {
        // Later passes overwrite earlier ones, so a name that is in a list and also has its own
        // method here ends up with the method.
        var functions = new Dictionary<string, nint>();
        foreach (var name in NoOpFunctions.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            functions[name] = (nint)(delegate* unmanaged<nint>)&Nothing;
        foreach (var name in FailingFunctions.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            functions[name] = (nint)(delegate* unmanaged<int>)&Fail;
        // Only non-public static methods are found, and the method name is the lookup key, so
        // renaming a method or making it public removes its entry. Nothing and Fail are skipped
        // because they are registered under the listed names.
        foreach (var method in typeof(SdkStub).GetMethods(BindingFlags.Static | BindingFlags.NonPublic))
            if (method.IsDefined(typeof(UnmanagedCallersOnlyAttribute)) && method.Name is not (nameof(Nothing) or nameof(Fail)))
                functions[method.Name] = method.MethodHandle.GetFunctionPointer();
        return functions;
    }

    /// <summary>
    /// The 0 reads as a null address, a zero or false, depending on the return type the caller
    /// expects.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint Nothing() => 0;

    [UnmanagedCallersOnly]
    private static int Fail() => NotAvailable;

    /// <summary>
    /// The parameters match the first four pointers that Account passes, in that order. The cancel
    /// pointer is not kept, so no login here ends as cancelled.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CAccountSetCallback(nint login, nint cancel, nint logout, nint binding)
    {
        loginFinished = (delegate* unmanaged<int, byte*, void>)login;
        logoutFinished = (delegate* unmanaged<int, void>)logout;
        bindingFinished = (delegate* unmanaged<byte*, int, void>)binding;
    }

    /// <summary>
    /// Account takes a null text as success, so this login arrives there with a null Error.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CAccountLogin() => InvokeCallback(() => loginFinished(0, null));

    [UnmanagedCallersOnly]
    private static void CAccountLogout() => InvokeCallback(() => logoutFinished(0));

    [UnmanagedCallersOnly]
    private static void CAccountBindingAccount() => InvokeCallback(() =>
    {
        // The pointer is valid only during the call, so the receiver must copy the text before it
        // returns. The code -1 makes Account create an Error from it.
        fixed (byte* reason = "There are no accounts to bind to here."u8)
            bindingFinished(reason, NotAvailable);
    });

    [UnmanagedCallersOnly]
    private static nint CAccountGetId() => AllocateText(SystemInfo.Id);

    [UnmanagedCallersOnly]
    private static nint CAccountGetSessionId() => AllocateText(SystemInfo.Id);

    [UnmanagedCallersOnly]
    private static nint CAccountGetName() => AllocateText("Guest");

    /// <summary>
    /// A null key or value is stored as an empty text, and an existing key is overwritten.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CAccountSetSyncParam(nint key, nint value) => Entries(SyncParams)[ReadText(key)] = ReadText(value);

    /// <summary>
    /// An unknown key gives null, which AllocateText turns into address 0.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CAccountGetSyncParam(nint key) => AllocateText(Entries(SyncParams).GetValueOrDefault(ReadText(key)));

    /// <summary>
    /// Returns the shared handle and not a copy, so later changes show through it.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CAccountGetAllSyncParam() => SyncParams;

    /// <summary>
    /// Empties the dictionary in place, which keeps handles already given out usable.
    /// </summary>
    [UnmanagedCallersOnly]
    private static void CAccountCleanSyncParam() => Entries(SyncParams).Clear();

    [UnmanagedCallersOnly]
    private static void CPurchaseSetCallback(nint finish, nint cancel) =>
        purchaseFinished = (delegate* unmanaged<int, byte*, void>)finish;

    [UnmanagedCallersOnly]
    private static void CPurchaseStartPurchase() => InvokeCallback(() =>
    {
        fixed (byte* reason = "Purchases are not available here."u8)
            purchaseFinished(NotAvailable, reason);
    });

    [UnmanagedCallersOnly]
    private static nint CDeviceGetAppVersion() => AllocateText(ResourceLoad.GetPackageAppInfo()?.appVersion);

    [UnmanagedCallersOnly]
    private static nint CDeviceGetAppBuild() => AllocateText("1");

    [UnmanagedCallersOnly]
    private static nint CDeviceGetObbPath() => AllocateText(GameFolders.Expansion);

    /// <summary>
    /// The operation can return before its callback has run. A background thread does not keep the
    /// process alive at exit.
    /// </summary>
    private static void InvokeCallback(ThreadStart callback) => new Thread(callback) { IsBackground = true }.Start();

    /// <summary>
    /// Copies a text to native memory, as UTF-8 with a zero at the end, and returns its address.
    /// The caller must release it. Null returns 0.
    /// </summary>
    private static nint AllocateText(string? text)
    {
        if (text is null)
            return 0;
        // The size is counted in UTF-8 bytes including the final zero: "1" takes 2 bytes, "é"
        // takes 3.
        var bytes = System.Text.Encoding.UTF8.GetBytes(text + '\0');
        var copy = (nint)NativeMemory.Alloc((nuint)bytes.Length);
        Marshal.Copy(bytes, 0, copy, bytes.Length);
        return copy;
    }

    /// <summary>
    /// Copies the text and leaves the native memory to its owner. Address 0 becomes an empty text,
    /// so the result can serve as a dictionary key.
    /// </summary>
    private static string ReadText(nint text) => Marshal.PtrToStringUTF8(text) ?? "";
}
