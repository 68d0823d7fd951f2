namespace Vrk;

/// <summary>The platform's account service. Scripts call it and set the callbacks that receive its results.</summary>
public sealed partial class Account
{
    public void Prepare() => PlatformSdkLibrary.Call("CAccountPrepare");

    public void Clean() => PlatformSdkLibrary.Call("CAccountClean");

    public bool IsDefault() => PlatformSdkLibrary.CallBool("CAccountIsDefault");

    public bool HasUserCenter() => PlatformSdkLibrary.CallBool("CAccountHasUserCenter");

    public void GotoUserCenter() => PlatformSdkLibrary.Call("CAccountGotoUserCenter");

    public bool HasServiceCenter() => PlatformSdkLibrary.CallBool("CAccountHasServiceCenter");

    public void GotoServiceCenter() => PlatformSdkLibrary.Call("CAccountGotoServiceCenter");

    public string? Name() => PlatformSdkLibrary.CallText("CAccountGetName");

    public string? Id() => PlatformSdkLibrary.CallText("CAccountGetId");

    public string? SessionId() => PlatformSdkLibrary.CallText("CAccountGetSessionId");

    public string? Gender() => PlatformSdkLibrary.CallText("CAccountGetGender");

    public string? Locale() => PlatformSdkLibrary.CallText("CAccountGetLocale");

    public string? Email() => PlatformSdkLibrary.CallText("CAccountGetEmail");

    public string? ProfileImage() => PlatformSdkLibrary.CallText("CAccountGetProfileImage");

    public string? ChannelId() => PlatformSdkLibrary.CallText("CAccountGetChannelId");

    public string? ChannelName() => PlatformSdkLibrary.CallText("CAccountGetChannelName");

    public string? AppId() => PlatformSdkLibrary.CallText("CAccountGetAppId");

    public string? AppKey() => PlatformSdkLibrary.CallText("CAccountGetAppKey");

    public void Login() => PlatformSdkLibrary.Call("CAccountLogin");

    public void Logout() => PlatformSdkLibrary.Call("CAccountLogout");

    public void SwtichAccount() => PlatformSdkLibrary.Call("CAccountSwtichAccount");

    public void GotoBBS() => PlatformSdkLibrary.Call("CAccountGotoBBS");

    public void GotoComment() => PlatformSdkLibrary.Call("CAccountGotoComment");

    public void GotoEnterAPPCetner() => PlatformSdkLibrary.Call("CAccountGotoEnterAPPCetner");

    public void ShowToolbar(bool visible) => PlatformSdkLibrary.Call("CAccountShowToolbar", visible);

    public void ShowToolbar(bool visible, int slot) => PlatformSdkLibrary.Call("CAccountShowToolbarWithPlace", visible, slot);

    public void ShowDealView() => PlatformSdkLibrary.Call("CAccountShowDealView");

    public void BindingAccount() => PlatformSdkLibrary.Call("CAccountBindingAccount");

    public string? GetOtherInfo(string key) => PlatformSdkLibrary.CallText("CAccountGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => PlatformSdkLibrary.Call("CAccountSetOtherInfo", key, value);

    public void CallFuntionBegin() => PlatformSdkLibrary.Call("CAccountCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => PlatformSdkLibrary.Call("CAccountAddFunctionParam", key, value);

    public void CallFunction(string name) => PlatformSdkLibrary.Call("CAccountCallFunction", name);

    public void CallFunctionEnd() => PlatformSdkLibrary.Call("CAccountCallFunctionEnd");

    public void SetSyncParam(string key, string value) => PlatformSdkLibrary.Call("CAccountSetSyncParam", key, value);

    public string? GetSyncParam(string key) => PlatformSdkLibrary.CallText("CAccountGetSyncParam", key);

    public Dictionary<string, string?> GetAllSyncParam() => SDKHelper.ParseDictionary(PlatformSdkLibrary.Call("CAccountGetAllSyncParam"));

    public void CleanSyncParam() => PlatformSdkLibrary.Call("CAccountCleanSyncParam");

    public bool HasExitWindow() => PlatformSdkLibrary.CallBool("CAccountHasExitWindow");

    public void UseSDKExitWindow() => PlatformSdkLibrary.Call("CAccountUseSDKExitWindow");
}
