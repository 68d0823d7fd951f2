namespace Vrk;

/// <summary>The platform's account service. Scripts call it and set the callbacks that receive its results.</summary>
public sealed partial class Account
{
    public void Prepare() => VrkCore.Call("CAccountPrepare");

    public void Clean() => VrkCore.Call("CAccountClean");

    public bool IsDefault() => VrkCore.CallBool("CAccountIsDefault");

    public bool HasUserCenter() => VrkCore.CallBool("CAccountHasUserCenter");

    public void GotoUserCenter() => VrkCore.Call("CAccountGotoUserCenter");

    public bool HasServiceCenter() => VrkCore.CallBool("CAccountHasServiceCenter");

    public void GotoServiceCenter() => VrkCore.Call("CAccountGotoServiceCenter");

    public string? Name() => VrkCore.CallText("CAccountGetName");

    public string? Id() => VrkCore.CallText("CAccountGetId");

    public string? SessionId() => VrkCore.CallText("CAccountGetSessionId");

    public string? Gender() => VrkCore.CallText("CAccountGetGender");

    public string? Locale() => VrkCore.CallText("CAccountGetLocale");

    public string? Email() => VrkCore.CallText("CAccountGetEmail");

    public string? ProfileImage() => VrkCore.CallText("CAccountGetProfileImage");

    public string? ChannelId() => VrkCore.CallText("CAccountGetChannelId");

    public string? ChannelName() => VrkCore.CallText("CAccountGetChannelName");

    public string? AppId() => VrkCore.CallText("CAccountGetAppId");

    public string? AppKey() => VrkCore.CallText("CAccountGetAppKey");

    public void Login() => VrkCore.Call("CAccountLogin");

    public void Logout() => VrkCore.Call("CAccountLogout");

    public void SwtichAccount() => VrkCore.Call("CAccountSwtichAccount");

    public void GotoBBS() => VrkCore.Call("CAccountGotoBBS");

    public void GotoComment() => VrkCore.Call("CAccountGotoComment");

    public void GotoEnterAPPCetner() => VrkCore.Call("CAccountGotoEnterAPPCetner");

    public void ShowToolbar(bool visible) => VrkCore.Call("CAccountShowToolbar", visible);

    public void ShowToolbar(bool visible, int slot) => VrkCore.Call("CAccountShowToolbarWithPlace", visible, slot);

    public void ShowDealView() => VrkCore.Call("CAccountShowDealView");

    public void BindingAccount() => VrkCore.Call("CAccountBindingAccount");

    public string? GetOtherInfo(string key) => VrkCore.CallText("CAccountGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => VrkCore.Call("CAccountSetOtherInfo", key, value);

    public void CallFuntionBegin() => VrkCore.Call("CAccountCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => VrkCore.Call("CAccountAddFunctionParam", key, value);

    public void CallFunction(string name) => VrkCore.Call("CAccountCallFunction", name);

    public void CallFunctionEnd() => VrkCore.Call("CAccountCallFunctionEnd");

    public void SetSyncParam(string key, string value) => VrkCore.Call("CAccountSetSyncParam", key, value);

    public string? GetSyncParam(string key) => VrkCore.CallText("CAccountGetSyncParam", key);

    public Dictionary<string, string?> GetAllSyncParam() => SDKHelper.ParseDictionary(VrkCore.Call("CAccountGetAllSyncParam"));

    public void CleanSyncParam() => VrkCore.Call("CAccountCleanSyncParam");

    public bool HasExitWindow() => VrkCore.CallBool("CAccountHasExitWindow");

    public void UseSDKExitWindow() => VrkCore.Call("CAccountUseSDKExitWindow");
}
