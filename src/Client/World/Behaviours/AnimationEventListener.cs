using Engine;

namespace GameHost;

/// <summary>Tells a script the text of each event "OnTriggerEvent" in the clips of its object.</summary>
public sealed class AnimationEventListener : Component
{
    private Action<string?>? m_eventCall;

    public void SetEventCall(Action<string?>? eventCall) => m_eventCall = eventCall;

    public void OnTriggerEvent(AnimationEvent e) => m_eventCall?.Invoke(e.Text);

    protected override void OnDestroyed() => m_eventCall = null;
}
