using System.Runtime.InteropServices;

namespace Vrk;

/// <summary>The platform's payment service. Scripts set a purchase's parameters, start it, and receive one of two callbacks.</summary>
public sealed unsafe class Purchase
{
    public Purchase()
    {
        VrkCore.Call("CPurchaseInit");
        VrkCore.Call("CPurchaseSetCallback",
            (nint)(delegate* unmanaged<int, nint, void>)&CPurchaseDidPurchaseFinished,
            (nint)(delegate* unmanaged<void>)&CPurchaseDidPurchaseCancel);
    }

    /// <summary>Receives null if the purchase succeeded.</summary>
    public Action<Error?>? DidPurchaseFinishedCallback { get; set; }

    public Action? DidPurchaseCancelCallback { get; set; }

    public void Prepare() => VrkCore.Call("CPurchasePrepare");

    public bool IsDefault() => VrkCore.CallBool("CPurchaseIsDefault");

    public void StartPurchase() => VrkCore.Call("CPurchaseStartPurchase");

    public void SetDefaultPurchaseSDKByClassName(string className) =>
        VrkCore.Call("CPurchaseSetDefaultPurchaseSDKByClassName", className);

    public string? GetOtherInfo(string key) => VrkCore.CallText("CPurchaseGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => VrkCore.Call("CPurchaseSetOtherInfo", key, value);

    public void CallFuntionBegin() => VrkCore.Call("CPurchaseCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => VrkCore.Call("CPurchaseAddFunctionParam", key, value);

    public void CallFunction(string name) => VrkCore.Call("CPurchaseCallFunction", name);

    public void CallFunctionEnd() => VrkCore.Call("CPurchaseCallFunctionEnd");

    public void SetSyncParam(string key, string value) => VrkCore.Call("CPurchaseSetSyncParam", key, value);

    public string? GetSyncParam(string key) => VrkCore.CallText("CPurchaseGetSyncParam", key);

    public void CleanSyncParam() => VrkCore.Call("CPurchaseCleanSyncParam");

    public void RequestLocalPrice(string key) => VrkCore.Call("CPurchaseRequestLocalPrice", key);

    [UnmanagedCallersOnly]
    private static void CPurchaseDidPurchaseFinished(int errorCode, nint error)
    {
        var text = Marshal.PtrToStringUTF8(error);
        var failure = string.IsNullOrEmpty(text) ? null : Error.FromNative(errorCode, text, ErrorHttpCode.SDKPurchaseFailed);
        SDKSyncEvent.Post("CPurchaseDidPurchaseFinished", () => SDKCenter.GetPurchase().DidPurchaseFinishedCallback?.Invoke(failure));
    }

    [UnmanagedCallersOnly]
    private static void CPurchaseDidPurchaseCancel() =>
        SDKSyncEvent.Post("CPurchaseDidPurchaseCancel", () => SDKCenter.GetPurchase().DidPurchaseCancelCallback?.Invoke());
}
