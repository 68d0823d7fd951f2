namespace GameHost;

/// <summary>
/// Accepts the callbacks that scripts no longer need. There is nothing to do with them: a callback without references releases its script
/// function itself.
/// </summary>
public sealed class DelegateDisposeManager : Manager
{
    public void DelayDispose(Delegate callback) { }
}
