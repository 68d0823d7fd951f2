using Engine;
using Zaro;

namespace GameHost;

/// <summary>
/// Controls the loading screen of its scene: handles the events of the <see cref="LevelManager"/>, and advances the progress bar.
/// </summary>
public abstract class LoadingScreenController : Manager
{
    protected static LevelManager Levels => Facade.AddManager<LevelManager>(ManagerName.Level);

    /// <summary>Called when a scene has been loaded, which may be a different scene.</summary>
    public virtual void onSceneInitFinish(int mapID) { }

    /// <summary>Called when the progress bar has reached the target that was set with this <paramref name="step"/>.</summary>
    public abstract void onLoadingStep(int mapID, int step);

    /// <summary>Ends the load of the scene after running a script, which opens the scene's screens.</summary>
    protected static void EndLoading(string script = "")
    {
        Levels.DoLuaString(script);
        Levels.UnDoLoading();
    }

    protected override void OnCreate()
    {
        Event.registerIn(nameof(onSceneInitFinish), this, nameof(onSceneInitFinish));
        Event.registerIn(nameof(onLoadingStep), this, nameof(onLoadingStep));
    }

    protected override void OnDestroyed()
    {
        Log.Info("-------------------注销回调函数---------------");
        Event.deregisterIn(this);
    }

    /// <summary>
    /// A target of the progress bar: the bar moves to a percentage within some seconds,
    /// and then reports <paramref name="Next"/> to <see cref="onLoadingStep"/>.
    /// </summary>
    protected readonly record struct LoadingBarTarget(float Percent, float Seconds, int Next)
    {
        public void Apply() => Levels.SetToProgress(Percent, Seconds, Next);
    }
}
