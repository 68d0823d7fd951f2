using Engine;

namespace GameHost;

/// <summary>A task with a setup that runs each time the tree enters it.</summary>
public abstract class SoldierTaskWithSetup : SoldierTask
{
    protected sealed override void OnStart()
    {
        if (Unit.Exists())
            Setup();
    }

    /// <summary>
    /// Prepares the task. Called each time the behaviour tree enters it, before the first call of <see cref="SoldierTask.Act"/>.
    /// </summary>
    protected virtual void Setup() { }
}
