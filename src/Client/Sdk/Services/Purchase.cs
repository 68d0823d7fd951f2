/*
 * Passes payment requests to the native library and brings its two results back to managed
 * callbacks. The constructor initialises the library and registers two static functions with it.
 * When native code calls one of them, it posts an action to SDKSyncEvent, and that action invokes
 * the matching callback property. Static functions have no instance, so the action asks SDKCenter
 * for the purchase object, and only callbacks set on that object are invoked.
 */
using System.Runtime.InteropServices;

namespace Vrk;

/// <summary>The platform's payment service. Scripts set a purchase's parameters, start it, and receive one of two callbacks.</summary>
public sealed unsafe class Purchase
{
    public Purchase()
    {
        NativeSdk.Call("CPurchaseInit");
        // Both pointers are passed as plain integers, so neither their order nor their signatures
        // are checked: finished comes first, then cancel. They point to static methods, so no
        // delegate has to be kept alive for the native side.
        NativeSdk.Call("CPurchaseSetCallback",
            (nint)(delegate* unmanaged<int, nint, void>)&CPurchaseDidPurchaseFinished,
            (nint)(delegate* unmanaged<void>)&CPurchaseDidPurchaseCancel);
    }

    /// <summary>Receives null if the purchase succeeded.</summary>
    public Action<Error?>? DidPurchaseFinishedCallback { get; set; }

    public Action? DidPurchaseCancelCallback { get; set; }

    public void Prepare() => NativeSdk.Call("CPurchasePrepare");

    public bool IsDefault() => NativeSdk.CallBool("CPurchaseIsDefault");

    public void StartPurchase() => NativeSdk.Call("CPurchaseStartPurchase");

    public void SetDefaultPurchaseSDKByClassName(string className) =>
        NativeSdk.Call("CPurchaseSetDefaultPurchaseSDKByClassName", className);

    public string? GetOtherInfo(string key) => NativeSdk.CallText("CPurchaseGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => NativeSdk.Call("CPurchaseSetOtherInfo", key, value);

    /// <summary>
    /// The missing letter is also in the native name. Correcting the string alone would ask for a
    /// different function.
    /// </summary>
    public void CallFuntionBegin() => NativeSdk.Call("CPurchaseCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => NativeSdk.Call("CPurchaseAddFunctionParam", key, value);

    public void CallFunction(string name) => NativeSdk.Call("CPurchaseCallFunction", name);

    public void CallFunctionEnd() => NativeSdk.Call("CPurchaseCallFunctionEnd");

    public void SetSyncParam(string key, string value) => NativeSdk.Call("CPurchaseSetSyncParam", key, value);

    public string? GetSyncParam(string key) => NativeSdk.CallText("CPurchaseGetSyncParam", key);

    public void CleanSyncParam() => NativeSdk.Call("CPurchaseCleanSyncParam");

    public void RequestLocalPrice(string key) => NativeSdk.Call("CPurchaseRequestLocalPrice", key);

    [UnmanagedCallersOnly]
    private static void CPurchaseDidPurchaseFinished(int errorCode, nint error)
    {
        // The text is copied into a managed string before the action is posted, so the action does
        // not depend on the native memory. A null pointer gives null.
        var text = Marshal.PtrToStringUTF8(error);
        // The text decides, not the code: null or empty text yields null, which means success,
        // whatever errorCode holds.
        var failure = string.IsNullOrEmpty(text) ? null : Error.FromNative(errorCode, text, ErrorHttpCode.SDKPurchaseFailed);
        // The callback is read when the action runs, so a handler set before then still gets the
        // result. Without a handler the result is dropped.
        SDKSyncEvent.Post("CPurchaseDidPurchaseFinished", () => SDKCenter.GetPurchase().DidPurchaseFinishedCallback?.Invoke(failure));
    }

    [UnmanagedCallersOnly]
    private static void CPurchaseDidPurchaseCancel() =>
        SDKSyncEvent.Post("CPurchaseDidPurchaseCancel", () => SDKCenter.GetPurchase().DidPurchaseCancelCallback?.Invoke());
}
