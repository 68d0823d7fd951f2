using Engine;

namespace GameHost;

/// <summary>Component of the scene that the game switches to when it needs more resources. Downloads them.</summary>
public sealed class DownloadByStepManager : Component
{
    protected override void OnCreate() => Owner.Add<DownloadView>().DownloadByStep();
}
