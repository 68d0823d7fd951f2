/*
 * Receives the account results of the native library and passes them to the handlers set on the
 * Account. The constructor registers static functions as raw pointers; each one converts its
 * arguments at once and posts the rest through PostCallback, so that handlers run on the main
 * thread. A handler that is not set is skipped.
 */
using System.Runtime.InteropServices;

namespace Vrk;

public sealed unsafe partial class Account
{
    public Account()
    {
        NativeSdk.Call("CAccountInit");
        // The library tells the callbacks apart by position alone, and the casts to nint hide a
        // mismatch from the compiler. Keep the order and each signature in step with the native
        // side.
        NativeSdk.Call("CAccountSetCallback",
            (nint)(delegate* unmanaged<int, nint, void>)&CAccountDidLoginFinished,
            (nint)(delegate* unmanaged<void>)&CAccountDidLoginCancel,
            (nint)(delegate* unmanaged<int, void>)&CAccountDidLogoutFinished,
            (nint)(delegate* unmanaged<nint, int, void>)&CAccountDidBindingFinished,
            (nint)(delegate* unmanaged<int, void>)&CAccountDidInitFinished,
            (nint)(delegate* unmanaged<int, void>)&CAccountDidCommentFinished,
            (nint)(delegate* unmanaged<int, void>)&CAccountDidShareFinished);
    }

    /// <summary>Receives null if the login succeeded.</summary>
    public Action<Error?>? DidLoginFinishedCallback { get; set; }

    public Action? DidLoginCancelCallback { get; set; }

    /// <summary>
    /// Receives the native value unchanged, with no conversion to an Error.
    /// </summary>
    public Action<int>? DidLogoutFinishedCallback { get; set; }

    /// <summary>
    /// Receives null if the native code is 0.
    /// </summary>
    public Action<Error?>? DidBindingFinishedCallback { get; set; }

    public Action<int>? DidInitFinishedCallback { get; set; }

    public Action<int>? DidCommentFinishedCallback { get; set; }

    public Action<int>? DidShareFinishedCallback { get; set; }

    [UnmanagedCallersOnly]
    private static void CAccountDidLoginFinished(int errorCode, nint error)
    {
        // The library reports a text that ends in a space on success, whatever the error code.
        var text = Marshal.PtrToStringUTF8(error);
        // A null text also counts as success. For example, (0, null) gives null, while (5,
        // "Denied") gives an Error whose Code and NativeCode are both 5.
        var failure = text is null || text.EndsWith(' ') ? null : Error.FromNative(errorCode, text);
        PostCallback("CAccountDidLoginFinishedError", account => account.DidLoginFinishedCallback?.Invoke(failure));
    }

    [UnmanagedCallersOnly]
    private static void CAccountDidLoginCancel() =>
        PostCallback("CAccountDidLoginCancel", account => account.DidLoginCancelCallback?.Invoke());

    [UnmanagedCallersOnly]
    private static void CAccountDidLogoutFinished(int from) =>
        PostCallback("CAccountDidLogoutFinishedError", account => account.DidLogoutFinishedCallback?.Invoke(from));

    [UnmanagedCallersOnly]
    private static void CAccountDidBindingFinished(nint result, int code)
    {
        // Here the text comes first and the code decides, unlike in a login. The text is copied
        // now, because its memory need not outlive this call.
        var failure = code == 0 ? null : Error.FromNative(code, Marshal.PtrToStringUTF8(result));
        PostCallback("CAccountDidBindingFinished", account => account.DidBindingFinishedCallback?.Invoke(failure));
    }

    [UnmanagedCallersOnly]
    private static void CAccountDidInitFinished(int code) =>
        PostCallback("CAccountDidInitFinished", account => account.DidInitFinishedCallback?.Invoke(code));

    [UnmanagedCallersOnly]
    private static void CAccountDidCommentFinished(int code) =>
        PostCallback("CAccountDidCommentFinished", account => account.DidCommentFinishedCallback?.Invoke(code));

    [UnmanagedCallersOnly]
    private static void CAccountDidShareFinished(int code) =>
        PostCallback("CAccountDidShareFinished", account => account.DidShareFinishedCallback?.Invoke(code));

    /// <summary>
    /// Native code can only call static functions, so the Account is looked up when the event runs.
    /// The handler is read then too, so one set after posting is still called. The name appears in
    /// the log if the handler throws.
    /// </summary>
    private static void PostCallback(string name, Action<Account> call) =>
        SDKSyncEvent.Post(name, () => call(SDKCenter.GetAccount()));
}
