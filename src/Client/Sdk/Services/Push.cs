namespace Vrk;

/// <summary>Notifications that the device shows while the game is closed.</summary>
public sealed class Push
{
    public void Prepare() => NativeSdkCalls.Call("CPushPrepare");

    public void SetOtherInfo(string key, string value) => NativeSdkCalls.Call("CPushSetOtherInfo", key, value);

    public void CallFuntionBegin() => NativeSdkCalls.Call("CPushCallFuntionBegin");

    public void AddFunctionParam(string key, string value) => NativeSdkCalls.Call("CPushAddFunctionParam", key, value);

    public void CallFunction(string name) => NativeSdkCalls.Call("CPushCallFunction", name);

    public void CallFunctionEnd() => NativeSdkCalls.Call("CPushCallFunctionEnd");

    /// <summary>Schedules a notification; the key identifies it for <see cref="CancelPush"/>.</summary>
    public void LocalPush(string key, string content, string time, int pushType, int repeatUnit) =>
        NativeSdkCalls.Call("CPushLocalPush", key, content, time, pushType, repeatUnit);

    public void CancelPush(string key) => NativeSdkCalls.Call("CPushCancelPush", key);

    /// <summary>Does nothing, because the platform has no aliases. Kept for scripts that call it.</summary>
    public void SetAlias(string alias) { }
}
