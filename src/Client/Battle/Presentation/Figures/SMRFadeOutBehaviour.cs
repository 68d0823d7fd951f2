using Engine;
using Lua;

namespace GameHost;

/// <summary>Fades a figure out for a script, which is told when it is gone. The figure is whole again then, ready to be put away.</summary>
public sealed class SMRFadeOutBehaviour : Component
{
    private FigureMaterials figureMaterials;
    private LuaFunction? doneCall;
    private float delayTime, duration, passTime;
    private bool inFadeOut;

    public void StartFadeOut(float delay, float duration, LuaFunction? luaFunction)
    {
        (delayTime, this.duration, passTime, inFadeOut) = (delay, duration, 0f, true);
        figureMaterials.SetOpacity(1f);
        SetDoneCall(luaFunction);
    }

    public void OnFadeOutOver()
    {
        inFadeOut = false;
        figureMaterials.SetOpacity(1f);
        doneCall?.Notify();
    }

    public void SetDoneCall(LuaFunction? luaFunction)
    {
        if (doneCall != luaFunction)
            doneCall?.Dispose();
        doneCall = luaFunction;
    }

    protected override void OnCreate() => figureMaterials = new FigureMaterials(Owner);

    protected override void OnFrame()
    {
        if (!inFadeOut)
            return;
        var fading = (passTime += Time.Delta) - delayTime;
        if (fading >= duration)
            OnFadeOutOver();
        else if (fading >= 0f)
            figureMaterials.SetOpacity(1f - fading / duration);
    }

    protected override void OnDestroyed() => SetDoneCall(null);
}
