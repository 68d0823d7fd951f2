using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Marches across the map in a straight line and in real time. Callbacks report each step and the arrival.</summary>
public sealed class SlgSoldierMoveBehaviour : Component
{
    private Action<SlgSoldierMoveBehaviour>? moveCall, arriveCall;

    private TimedLinearMove Movement => field ??= new TimedLinearMove(Owner);

    public void InitTargetAndTime(Vector3 start, Vector3 target, float duration, bool bLookTarget) =>
        Movement.Begin(start, target, duration, bLookTarget);

    public void InitTargetAndSpeed(Vector3 target, float speed, bool bLookTarget) => Movement.Begin(target, speed, bLookTarget);

    public float GetMoveSpeed() => Movement.Speed;

    public bool CheckIsOver() => Movement.IsTimeUp;

    /// <summary>Ends a march in progress at its target, and calls both callbacks.</summary>
    public void ForceArrive()
    {
        Movement.Finish();
        Step();
    }

    public void SetMoveCall(Action<SlgSoldierMoveBehaviour>? fn) => moveCall = fn;

    public void SetArriveCall(Action<SlgSoldierMoveBehaviour>? fn) => arriveCall = fn;

    public void RemoveMoveCall() => moveCall = null;

    public void RemoveArriveCall() => arriveCall = null;

    protected override void OnFrame() => Step();

    protected override void OnDestroyed() => (moveCall, arriveCall) = (null, null);

    private void Step()
    {
        if (!Movement.IsMoving)
            return;
        var hasArrived = Movement.Advance();
        moveCall?.Invoke(this);
        // The move callback may have started another march.
        if (hasArrived && Movement.IsTimeUp)
            arriveCall?.Invoke(this);
    }
}
