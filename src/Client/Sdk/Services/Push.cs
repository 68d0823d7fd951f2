namespace Vrk;

/// <summary>Notifications that the device shows while the game is closed.</summary>
public sealed class Push
{
    public void Prepare() => VrkCore.Call("CPushPrepare");

    public void SetOtherInfo(string key, string value) => VrkCore.Call("CPushSetOtherInfo", key, value);

    public void CallFuntionBegin() => VrkCore.Call("CPushCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => VrkCore.Call("CPushAddFunctionParam", key, value);

    public void CallFunction(string name) => VrkCore.Call("CPushCallFunction", name);

    public void CallFunctionEnd() => VrkCore.Call("CPushCallFunctionEnd");

    /// <summary>Schedules a notification under a key.</summary>
    public void LocalPush(string key, string content, string time, int pushType, int repeatUnit) =>
        VrkCore.Call("CPushLocalPush", key, content, time, pushType, repeatUnit);

    public void CancelPush(string key) => VrkCore.Call("CPushCancelPush", key);

    /// <summary>Does nothing: the platform knows no aliases, but the scripts set one.</summary>
    public void SetAlias(string alias) { }
}
