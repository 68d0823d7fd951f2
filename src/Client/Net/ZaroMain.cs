using Engine;

namespace Zaro;

/// <summary>Owns the connection and processes the events of <see cref="Event"/> once per frame, on the main thread.</summary>
public class ZaroMain : Component
{
    public virtual void initZaroClient() => _ = new ZaroClient();

    protected override void OnCreate() => Owner.SurvivesSceneLoads = true;

    protected override void OnFrame()
    {
        Event.processInEvents();
        Event.processOutEvents();
    }

    protected override void OnDestroyed() => ZaroClient.app?.destroy();
}
