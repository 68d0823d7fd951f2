using Zaro;

namespace GameHost;

/// <summary>Sits in the transition scene and goes on from there to the battle.</summary>
public sealed class ScTransitionMgr : Manager
{
    private const int Arrived = 0;
    private const int Leaving = 1;

    public void onLoadingStep(int mapID, int step)
    {
        if (mapID != (int)SceneName.Transition)
            return;
        var levels = Facade.AddManager<LevelManager>(ManagerName.Level);
        if (step == Arrived)
            levels.SetToProgress(0f, 0.01f, Leaving);
        else if (step == Leaving)
            levels.LoadLevel((int)SceneName.Battle, null, bNeedLoading: true, isReLoading: false);
    }

    protected override void OnCreate() => Event.registerIn(nameof(onLoadingStep), this, nameof(onLoadingStep));

    protected override void OnDestroyed() => Event.deregisterIn(this);
}
