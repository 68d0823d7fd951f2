/*
 * Maps each method to a native function that NativeSdk finds by name, and holds no account data in
 * these methods. Queries return their value directly, while login, logout and binding only start
 * an operation whose result arrives later through the callback properties of this class.
 */
namespace Vrk;

/// <summary>The platform's account service. Scripts call it and set the callbacks that receive its results.</summary>
public sealed partial class Account
{
    public void Prepare() => NativeSdk.Call("CAccountPrepare");

    public void Clean() => NativeSdk.Call("CAccountClean");

    public bool IsDefault() => NativeSdk.CallBool("CAccountIsDefault");

    public bool HasUserCenter() => NativeSdk.CallBool("CAccountHasUserCenter");

    public void GotoUserCenter() => NativeSdk.Call("CAccountGotoUserCenter");

    public bool HasServiceCenter() => NativeSdk.CallBool("CAccountHasServiceCenter");

    public void GotoServiceCenter() => NativeSdk.Call("CAccountGotoServiceCenter");

    /// <summary>
    /// With SdkStub in place this is "Guest", and Id and SessionId both return the device id.
    /// </summary>
    public string? Name() => NativeSdk.CallText("CAccountGetName");

    public string? Id() => NativeSdk.CallText("CAccountGetId");

    public string? SessionId() => NativeSdk.CallText("CAccountGetSessionId");

    public string? Gender() => NativeSdk.CallText("CAccountGetGender");

    public string? Locale() => NativeSdk.CallText("CAccountGetLocale");

    public string? Email() => NativeSdk.CallText("CAccountGetEmail");

    public string? ProfileImage() => NativeSdk.CallText("CAccountGetProfileImage");

    public string? ChannelId() => NativeSdk.CallText("CAccountGetChannelId");

    public string? ChannelName() => NativeSdk.CallText("CAccountGetChannelName");

    public string? AppId() => NativeSdk.CallText("CAccountGetAppId");

    public string? AppKey() => NativeSdk.CallText("CAccountGetAppKey");

    /// <summary>
    /// Returns without a result. Set DidLoginFinishedCallback and DidLoginCancelCallback beforehand
    /// to learn how the login ended.
    /// </summary>
    public void Login() => NativeSdk.Call("CAccountLogin");

    /// <summary>
    /// The outcome arrives in DidLogoutFinishedCallback.
    /// </summary>
    public void Logout() => NativeSdk.Call("CAccountLogout");

    /// <summary>
    /// The text is the key by which the native function is found, so its spelling must match the
    /// library's, here and in CAccountGotoEnterAPPCetner.
    /// </summary>
    public void SwtichAccount() => NativeSdk.Call("CAccountSwtichAccount");

    public void GotoBBS() => NativeSdk.Call("CAccountGotoBBS");

    public void GotoComment() => NativeSdk.Call("CAccountGotoComment");

    public void GotoEnterAPPCetner() => NativeSdk.Call("CAccountGotoEnterAPPCetner");

    public void ShowToolbar(bool visible) => NativeSdk.Call("CAccountShowToolbar", visible);

    /// <summary>
    /// Calls a different native function from the overload without a slot, so the two are not
    /// interchangeable defaults.
    /// </summary>
    public void ShowToolbar(bool visible, int slot) => NativeSdk.Call("CAccountShowToolbarWithPlace", visible, slot);

    public void ShowDealView() => NativeSdk.Call("CAccountShowDealView");

    /// <summary>
    /// The outcome arrives in DidBindingFinishedCallback, as null or an Error.
    /// </summary>
    public void BindingAccount() => NativeSdk.Call("CAccountBindingAccount");

    public string? GetOtherInfo(string key) => NativeSdk.CallText("CAccountGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => NativeSdk.Call("CAccountSetOtherInfo", key, value);

    /// <summary>
    /// This method, AddFunctionParam, CallFunction and CallFunctionEnd are separate native calls.
    /// Nothing here groups them or checks their order, so that is up to the caller.
    /// </summary>
    public void CallFuntionBegin() => NativeSdk.Call("CAccountCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => NativeSdk.Call("CAccountAddFunctionParam", key, value);

    public void CallFunction(string name) => NativeSdk.Call("CAccountCallFunction", name);

    public void CallFunctionEnd() => NativeSdk.Call("CAccountCallFunctionEnd");

    /// <summary>
    /// SdkStub keeps these values in memory only, so there they last until CleanSyncParam or the
    /// end of the process.
    /// </summary>
    public void SetSyncParam(string key, string value) => NativeSdk.Call("CAccountSetSyncParam", key, value);

    public string? GetSyncParam(string key) => NativeSdk.CallText("CAccountGetSyncParam", key);

    /// <summary>
    /// The native call returns a dictionary handle, not a text, and SDKHelper reads its entries
    /// into a managed dictionary.
    /// </summary>
    public Dictionary<string, string?> GetAllSyncParam() => SDKHelper.ParseDictionary(NativeSdk.Call("CAccountGetAllSyncParam"));

    public void CleanSyncParam() => NativeSdk.Call("CAccountCleanSyncParam");

    public bool HasExitWindow() => NativeSdk.CallBool("CAccountHasExitWindow");

    public void UseSDKExitWindow() => NativeSdk.Call("CAccountUseSDKExitWindow");
}
