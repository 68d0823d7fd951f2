using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A march over the map in a straight line and in real time, of which the scripts hear every step and the end.</summary>
public sealed class SlgSoldierMoveBehaviour : Component
{
    private Action<SlgSoldierMoveBehaviour>? moveCall, arriveCall;

    private TimedLinearMove Movement => field ??= new TimedLinearMove(Owner);

    public void InitTargetAndTime(Vector3 start, Vector3 target, float duration, bool bLookTarget) =>
        Movement.Begin(start, target, duration, bLookTarget);

    public void InitTargetAndSpeed(Vector3 target, float speed, bool bLookTarget) => Movement.Begin(target, speed, bLookTarget);

    public float GetMoveSpeed() => Movement.Speed;

    public bool CheckIsOver() => Movement.IsTimeUp;

    /// <summary>Ends a march that is under way at its target, with both callbacks.</summary>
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
        // The first callback may have begun another march.
        if (hasArrived && Movement.IsTimeUp)
            arriveCall?.Invoke(this);
    }
}
