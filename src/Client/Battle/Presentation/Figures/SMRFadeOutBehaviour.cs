using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Fades out a figure for a script, and calls the script when it is invisible.
/// The figure is then opaque again, ready to return to its pool.
/// </summary>
public sealed class SMRFadeOutBehaviour : Component
{
    private FigureMaterialSetter setter;
    private LuaFunction? doneCall;
    private float delayTime, duration, passTime;
    private bool inFadeOut;

    public void StartFadeOut(float delay, float duration, LuaFunction? luaFunction)
    {
        delayTime = delay;
        this.duration = duration;
        passTime = 0f;
        inFadeOut = true;
        setter.SetOpacity(1f);
        SetDoneCall(luaFunction);
    }

    public void OnFadeOutOver()
    {
        inFadeOut = false;
        setter.SetOpacity(1f);
        doneCall?.Notify();
    }

    public void SetDoneCall(LuaFunction? luaFunction)
    {
        if (doneCall != luaFunction)
            doneCall?.Dispose();
        doneCall = luaFunction;
    }

    protected override void OnCreate() => setter = new FigureMaterialSetter(Owner);

    protected override void OnFrame()
    {
        if (!inFadeOut)
            return;
        var fading = (passTime += Time.Delta) - delayTime;
        if (fading >= duration)
            OnFadeOutOver();
        else if (fading >= 0f)
            setter.SetOpacity(1f - fading / duration);
    }

    protected override void OnDestroyed() => SetDoneCall(null);
}
