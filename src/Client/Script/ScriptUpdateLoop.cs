using Engine;
using Lua;

namespace GameHost;

/// <summary>Calls the scripts' beats, on which scripts put what they want to do in every frame or fixed step.</summary>
public sealed class ScriptUpdateLoop : Component
{
    private LuaState? state;
    private LuaFunction? update;
    private LuaFunction? lateUpdate;
    private LuaFunction? fixedUpdate;

    /// <summary>Takes the beats from the state. The start script makes them.</summary>
    public void Attach(LuaState newState)
    {
        state = newState;
        update = newState.GetFunction("UpdateBeat.Run");
        lateUpdate = newState.GetFunction("LateUpdateBeat.Run");
        fixedUpdate = newState.GetFunction("FixedUpdateBeat.Run");
    }

    protected override void OnFixedStep() => fixedUpdate?.Notify();

    protected override void OnFrame() => update?.Notify(Time.Delta, Time.RealDelta);

    protected override void OnCreate() => Game.Current.FrameMoved += EndFrame;

    protected override void OnDestroyed() => Game.Current.FrameMoved -= EndFrame;

    private void EndFrame()
    {
        lateUpdate?.Notify();
        state?.Collect();
    }
}
