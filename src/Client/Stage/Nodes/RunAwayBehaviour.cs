/*
 * StartAction records the node's pose and starts the clock, OnFrame derives position and opacity
 * from that clock, and OnActionOver restores the pose before it invokes the callback.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Makes a node run a few steps while it fades out, then restores it at its old position. The callback decides what happens to it.
/// </summary>
public sealed class RunAwayBehaviour : Component
{
    private static readonly Vector3 RunOffset = new(3f, 0f, 3f);

    private bool isRunning;
    private float passTime;
    private Vector3 startPos;
    private Quaternion startRotation;
    private FigureMaterialSetter setter;
    private Action? doneCall;

    public float m_runTime = 1f;
    public float m_fadeTime = 1f;

    public void SetDoneCall(Action? doneCall) => this.doneCall = doneCall;

    /// <summary>
    /// Call this only between runs, because the current pose becomes the one that is restored.
    /// </summary>
    public void StartAction()
    {
        startRotation = Owner.Rotation;
        startPos = Owner.Position;
        passTime = 0f;
        isRunning = true;
        SetAlpha(1f);
        Owner.LookAt(startPos + RunOffset);
        Owner.SetChildrenActive(CopyUtil.NamePlate, false);
        Owner.Animate(ROLE_STATE.Run);
        Owner.Get<CopyItemBehaviour>()?.BindDutyEffect("");
    }

    public void SetAlpha(float alpha) => setter.SetOpacity(alpha);

    public void OnActionOver()
    {
        isRunning = false;
        Owner.SetPosture(ROLE_STATE.Idle);
        Owner.SetChildrenActive(CopyUtil.NamePlate, true);
        (Owner.Rotation, Owner.Position) = (startRotation, startPos);
        SetAlpha(1f);
        // Comes last, so that the callback finds the node restored and can start another run.
        doneCall?.Invoke();
    }

    protected override void OnCreate() => setter = new FigureMaterialSetter(Owner);

    protected override void OnFrame()
    {
        if (!isRunning)
            return;
        passTime += Time.Delta;
        Owner.Position = startPos + RunOffset * FractionOf(m_runTime);
        SetAlpha(1f - FractionOf(m_fadeTime));
        // The longer time ends the run: with 1 s of running and 2 s of fading, the node at 1.5 s
        // stands at the full offset with opacity 0.25.
        if (passTime >= MathF.Max(m_runTime, m_fadeTime))
            OnActionOver();
    }

    /// <summary>
    /// Stays at 1 once the time is over; a duration of zero also gives 1, without a division.
    /// </summary>
    private float FractionOf(float seconds) => passTime < seconds ? passTime / seconds : 1f;
}
