namespace GameHost;

/// <summary>
/// Takes the callbacks that scripts have finished with. Nothing is left to do with them: a callback that nobody holds
/// any more releases its script function by itself.
/// </summary>
public sealed class DelegateDisposeManager : Manager
{
    public void DelayDispose(Delegate callback) { }
}
