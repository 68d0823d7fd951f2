using Engine;
using Lua;

namespace GameHost;

/// <summary>Fades a figure out for a script, which is told when it is gone. The figure is whole again then, ready to be put away.</summary>
public sealed class SMRFadeOutBehaviour : Component
{
    private Skin skin;
    private LuaFunction? m_doneCall;
    private float m_delayTime, m_duration, m_passTime;
    private bool m_inFadeOut;

    public void StartFadeOut(float delay, float duration, LuaFunction? luaFunction)
    {
        (m_delayTime, m_duration, m_passTime, m_inFadeOut) = (delay, duration, 0f, true);
        skin.SetOpacity(1f);
        SetDoneCall(luaFunction);
    }

    public void OnFadeOutOver()
    {
        m_inFadeOut = false;
        skin.SetOpacity(1f);
        m_doneCall?.Notify();
    }

    public void SetDoneCall(LuaFunction? luaFunction)
    {
        if (m_doneCall != luaFunction)
            m_doneCall?.Dispose();
        m_doneCall = luaFunction;
    }

    protected override void OnCreate() => skin = new Skin(Owner);

    protected override void OnFrame()
    {
        if (!m_inFadeOut)
            return;
        var fading = (m_passTime += Time.Delta) - m_delayTime;
        if (fading >= m_duration)
            OnFadeOutOver();
        else if (fading >= 0f)
            skin.SetOpacity(1f - fading / m_duration);
    }

    protected override void OnDestroyed() => SetDoneCall(null);
}
