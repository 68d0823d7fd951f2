using Engine;

namespace GameHost;

/// <summary>Sits in the scene to which the game goes when it needs more of its resources, and fetches them.</summary>
public sealed class DownloadByStepManager : Component
{
    protected override void OnCreate() => Owner.Add<DownloadView>().DownloadByStep();
}
