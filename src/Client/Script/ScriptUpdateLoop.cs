using Engine;
using Lua;

namespace GameHost;

/// <summary>Runs the script functions that are scheduled for every frame, late frame or fixed step.</summary>
public sealed class ScriptUpdateLoop : Component
{
    private LuaState? state;
    private LuaFunction? update;
    private LuaFunction? lateUpdate;
    private LuaFunction? fixedUpdate;

    /// <summary>
    /// Begins to call the update functions of this Lua state in each frame, late frame and fixed step. Its start script must have defined
    /// them.
    /// </summary>
    public void Attach(LuaState newState)
    {
        state = newState;
        update = newState.GetFunction("UpdateBeat.Run");
        lateUpdate = newState.GetFunction("LateUpdateBeat.Run");
        fixedUpdate = newState.GetFunction("FixedUpdateBeat.Run");
    }

    protected override void OnFixedStep() => fixedUpdate?.Notify();

    protected override void OnFrame() => update?.Notify(Time.Delta, Time.RealDelta);

    protected override void OnCreate() => Game.Current.FrameUpdated += EndFrame;

    protected override void OnDestroyed() => Game.Current.FrameUpdated -= EndFrame;

    private void EndFrame()
    {
        lateUpdate?.Notify();
        state?.Collect();
    }
}
