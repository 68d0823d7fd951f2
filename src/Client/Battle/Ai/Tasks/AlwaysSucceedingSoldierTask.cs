/*
 * Runs a subclass's Execute and then returns Success; a unit that no longer exists still fails in
 * OnRun.
 */
using Engine;

namespace GameHost;

/// <summary>A task that always succeeds.</summary>
public abstract class AlwaysSucceedingSoldierTask : SoldierTask
{
    protected sealed override BehaviourStatus Act()
    {
        Execute();
        return BehaviourStatus.Success;
    }

    protected abstract void Execute();
}
