using Engine;

namespace GameHost;

/// <summary>Passes the text of each "OnTriggerEvent" in the object's animation clips to a script.</summary>
public sealed class AnimationEventListener : Component
{
    private Action<string?>? eventCall;

    public void SetEventCall(Action<string?>? eventCall) => this.eventCall = eventCall;

    public void OnTriggerEvent(AnimationEvent e) => eventCall?.Invoke(e.Text);

    protected override void OnDestroyed() => eventCall = null;
}
