namespace Vrk;

/// <summary>The platform's account service. Scripts call it and set the callbacks that receive its results.</summary>
public sealed partial class Account
{
    public void Prepare() => NativeSdkCalls.Call("CAccountPrepare");

    public void Clean() => NativeSdkCalls.Call("CAccountClean");

    public bool IsDefault() => NativeSdkCalls.CallBool("CAccountIsDefault");

    public bool HasUserCenter() => NativeSdkCalls.CallBool("CAccountHasUserCenter");

    public void GotoUserCenter() => NativeSdkCalls.Call("CAccountGotoUserCenter");

    public bool HasServiceCenter() => NativeSdkCalls.CallBool("CAccountHasServiceCenter");

    public void GotoServiceCenter() => NativeSdkCalls.Call("CAccountGotoServiceCenter");

    public string? Name() => NativeSdkCalls.CallText("CAccountGetName");

    public string? Id() => NativeSdkCalls.CallText("CAccountGetId");

    public string? SessionId() => NativeSdkCalls.CallText("CAccountGetSessionId");

    public string? Gender() => NativeSdkCalls.CallText("CAccountGetGender");

    public string? Locale() => NativeSdkCalls.CallText("CAccountGetLocale");

    public string? Email() => NativeSdkCalls.CallText("CAccountGetEmail");

    public string? ProfileImage() => NativeSdkCalls.CallText("CAccountGetProfileImage");

    public string? ChannelId() => NativeSdkCalls.CallText("CAccountGetChannelId");

    public string? ChannelName() => NativeSdkCalls.CallText("CAccountGetChannelName");

    public string? AppId() => NativeSdkCalls.CallText("CAccountGetAppId");

    public string? AppKey() => NativeSdkCalls.CallText("CAccountGetAppKey");

    public void Login() => NativeSdkCalls.Call("CAccountLogin");

    public void Logout() => NativeSdkCalls.Call("CAccountLogout");

    public void SwtichAccount() => NativeSdkCalls.Call("CAccountSwtichAccount");

    public void GotoBBS() => NativeSdkCalls.Call("CAccountGotoBBS");

    public void GotoComment() => NativeSdkCalls.Call("CAccountGotoComment");

    public void GotoEnterAPPCetner() => NativeSdkCalls.Call("CAccountGotoEnterAPPCetner");

    public void ShowToolbar(bool visible) => NativeSdkCalls.Call("CAccountShowToolbar", visible);

    public void ShowToolbar(bool visible, int slot) => NativeSdkCalls.Call("CAccountShowToolbarWithPlace", visible, slot);

    public void ShowDealView() => NativeSdkCalls.Call("CAccountShowDealView");

    public void BindingAccount() => NativeSdkCalls.Call("CAccountBindingAccount");

    public string? GetOtherInfo(string key) => NativeSdkCalls.CallText("CAccountGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => NativeSdkCalls.Call("CAccountSetOtherInfo", key, value);

    public void CallFuntionBegin() => NativeSdkCalls.Call("CAccountCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => NativeSdkCalls.Call("CAccountAddFunctionParam", key, value);

    public void CallFunction(string name) => NativeSdkCalls.Call("CAccountCallFunction", name);

    public void CallFunctionEnd() => NativeSdkCalls.Call("CAccountCallFunctionEnd");

    public void SetSyncParam(string key, string value) => NativeSdkCalls.Call("CAccountSetSyncParam", key, value);

    public string? GetSyncParam(string key) => NativeSdkCalls.CallText("CAccountGetSyncParam", key);

    public Dictionary<string, string?> GetAllSyncParam() => SDKHelper.ParseDictionary(NativeSdkCalls.Call("CAccountGetAllSyncParam"));

    public void CleanSyncParam() => NativeSdkCalls.Call("CAccountCleanSyncParam");

    public bool HasExitWindow() => NativeSdkCalls.CallBool("CAccountHasExitWindow");

    public void UseSDKExitWindow() => NativeSdkCalls.Call("CAccountUseSDKExitWindow");
}
