using Engine;

namespace GameHost;

/// <summary>Controls the loading screen of a city without a <see cref="BuildManager"/>: the bar fills at once.</summary>
public sealed class MainCityMgr : LoadingScreenController
{
    private const int Arrived = 0;
    private const int Filled = 1;

    public override void onLoadingStep(int mapID, int step)
    {
        if (mapID != (int)SceneName.Build)
            return;
        if (step == Arrived)
            new LoadingBarTarget(100f, 0.1f, Filled).Apply();
        else if (step == Filled)
            EndLoading();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        SoundController.Instance?.SoundStop("EffectLoopSound");
    }
}
