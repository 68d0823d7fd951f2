namespace Vrk;

/// <summary>The platform's account service. The scripts drive it and set the callbacks that its answers go to.</summary>
public sealed partial class Account
{
    public void Prepare() => VrkCore.Call("CAccountPrepare");

    public void Clean() => VrkCore.Call("CAccountClean");

    public bool IsDefault() => VrkCore.IsYes("CAccountIsDefault");

    public bool HasUserCenter() => VrkCore.IsYes("CAccountHasUserCenter");

    public void GotoUserCenter() => VrkCore.Call("CAccountGotoUserCenter");

    public bool HasServiceCenter() => VrkCore.IsYes("CAccountHasServiceCenter");

    public void GotoServiceCenter() => VrkCore.Call("CAccountGotoServiceCenter");

    public string? Name() => VrkCore.Text("CAccountGetName");

    public string? Id() => VrkCore.Text("CAccountGetId");

    public string? SessionId() => VrkCore.Text("CAccountGetSessionId");

    public string? Gender() => VrkCore.Text("CAccountGetGender");

    public string? Locale() => VrkCore.Text("CAccountGetLocale");

    public string? Email() => VrkCore.Text("CAccountGetEmail");

    public string? ProfileImage() => VrkCore.Text("CAccountGetProfileImage");

    public string? ChannelId() => VrkCore.Text("CAccountGetChannelId");

    public string? ChannelName() => VrkCore.Text("CAccountGetChannelName");

    public string? AppId() => VrkCore.Text("CAccountGetAppId");

    public string? AppKey() => VrkCore.Text("CAccountGetAppKey");

    public void Login() => VrkCore.Call("CAccountLogin");

    public void Logout() => VrkCore.Call("CAccountLogout");

    public void SwtichAccount() => VrkCore.Call("CAccountSwtichAccount");

    public void GotoBBS() => VrkCore.Call("CAccountGotoBBS");

    public void GotoComment() => VrkCore.Call("CAccountGotoComment");

    public void GotoEnterAPPCetner() => VrkCore.Call("CAccountGotoEnterAPPCetner");

    public void ShowToolbar(bool visible) => VrkCore.Call("CAccountShowToolbar", visible);

    public void ShowToolbar(bool visible, int place) => VrkCore.Call("CAccountShowToolbarWithPlace", visible, place);

    public void ShowDealView() => VrkCore.Call("CAccountShowDealView");

    public void BindingAccount() => VrkCore.Call("CAccountBindingAccount");

    public string? GetOtherInfo(string key) => VrkCore.Text("CAccountGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => VrkCore.Call("CAccountSetOtherInfo", key, value);

    public void CallFuntionBegin() => VrkCore.Call("CAccountCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => VrkCore.Call("CAccountAddFunctionParam", key, value);

    public void CallFunction(string name) => VrkCore.Call("CAccountCallFunction", name);

    public void CallFunctionEnd() => VrkCore.Call("CAccountCallFunctionEnd");

    public void SetSyncParam(string key, string value) => VrkCore.Call("CAccountSetSyncParam", key, value);

    public string? GetSyncParam(string key) => VrkCore.Text("CAccountGetSyncParam", key);

    public Dictionary<string, string?> GetAllSyncParam() => SDKHelper.ParseDictionary(VrkCore.Call("CAccountGetAllSyncParam"));

    public void CleanSyncParam() => VrkCore.Call("CAccountCleanSyncParam");

    public bool HasExitWindow() => VrkCore.IsYes("CAccountHasExitWindow");

    public void UseSDKExitWindow() => VrkCore.Call("CAccountUseSDKExitWindow");
}
