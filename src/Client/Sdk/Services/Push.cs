namespace Vrk;

/// <summary>Notifications that the device shows while the game is closed.</summary>
public sealed class Push
{
    public void Prepare() => NativeSdk.Call("CPushPrepare");

    public void SetOtherInfo(string key, string value) => NativeSdk.Call("CPushSetOtherInfo", key, value);

    public void CallFuntionBegin() => NativeSdk.Call("CPushCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => NativeSdk.Call("CPushAddFunctionParam", key, value);

    public void CallFunction(string name) => NativeSdk.Call("CPushCallFunction", name);

    public void CallFunctionEnd() => NativeSdk.Call("CPushCallFunctionEnd");

    /// <summary>Schedules a notification; the key identifies it for <see cref="CancelPush"/>.</summary>
    public void LocalPush(string key, string content, string time, int pushType, int repeatUnit) =>
        NativeSdk.Call("CPushLocalPush", key, content, time, pushType, repeatUnit);

    public void CancelPush(string key) => NativeSdk.Call("CPushCancelPush", key);

    /// <summary>Does nothing, because the platform has no aliases. Kept for scripts that call it.</summary>
    public void SetAlias(string alias) { }
}
