using Engine;
using Zaro;

namespace GameHost;

/// <summary>Leads the loading screen of the scene that it stands in: hears the scene loader, and moves its bar on.</summary>
public abstract class LoadingScreenController : Manager
{
    protected static LevelManager Levels => Facade.AddManager<LevelManager>(ManagerName.Level);

    /// <summary>A scene stands; it may be another one.</summary>
    public virtual void onSceneInitFinish(int mapID) { }

    /// <summary>The bar has reached the goal that was set with this <paramref name="step"/>.</summary>
    public abstract void onLoadingStep(int mapID, int step);

    /// <summary>Lets the scripts open the scene's screens with this piece of script, and ends the load.</summary>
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
    /// A row of a driver's table: the bar goes to so many percent in so many seconds, and tells of <paramref name="Next"/> there.
    /// </summary>
    protected readonly record struct ProgressTarget(float Percent, float Seconds, int Next)
    {
        public void Apply() => Levels.SetToProgress(Percent, Seconds, Next);
    }
}
