/*
 * Leaves the transition scene in two steps: the report of step 0, which is set when a load starts,
 * requests step 1, whose report loads the battle.
 */
namespace GameHost;

/// <summary>Controls the transition scene, which continues to the battle.</summary>
public sealed class ScTransitionMgr : LoadingScreenController
{
    private const int Arrived = 0;
    private const int Leaving = 1;

    public override void onLoadingStep(int mapID, int step)
    {
        if (mapID != (int)SceneName.Transition)
            return;
        if (step == Arrived)
            new LoadingBarTarget(0f, 0.01f, Leaving).Apply();
        else if (step == Leaving)
            Levels.LoadLevel((int)SceneName.Battle, null, bNeedLoading: true, isReLoading: false);
    }
}
