using Engine;

namespace GameHost;

/// <summary>Tells a script the text of each event "OnTriggerEvent" in the clips of its object.</summary>
public sealed class AnimationEventListener : Component
{
    private Action<string?>? eventCall;

    public void SetEventCall(Action<string?>? eventCall) => this.eventCall = eventCall;

    public void OnTriggerEvent(AnimationEvent e) => eventCall?.Invoke(e.Text);

    protected override void OnDestroyed() => eventCall = null;
}
