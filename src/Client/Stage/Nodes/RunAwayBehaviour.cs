using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lets a node run a few steps and fade. Then it stands where it stood, and whoever started it says what becomes of it.</summary>
public sealed class RunAwayBehaviour : Component
{
    private static readonly Vector3 Flight = new(3f, 0f, 3f);

    private bool m_bDo;
    private float m_passTime;
    private Vector3 m_startPos;
    private Quaternion m_startRotation;
    private Skin skin;
    private Action? m_doneCall;

    public float m_runTime = 1f;
    public float m_fadeTime = 1f;

    public void SetDoneCall(Action? doneCall) => m_doneCall = doneCall;

    public void StartAction()
    {
        (m_startRotation, m_startPos, m_passTime, m_bDo) = (Owner.Rotation, Owner.Position, 0f, true);
        SetAlpha(1f);
        Owner.LookAt(m_startPos + Flight);
        Owner.SetChildrenActive(CopyUtil.NamePlate, false);
        Owner.Animate(ROLE_STATE.Run);
        Owner.Get<CopyItemBehaviour>()?.BindDutyEffect("");
    }

    public void SetAlpha(float alpha) => skin.SetOpacity(alpha);

    public void OnActionOver()
    {
        m_bDo = false;
        Owner.SetPosture(ROLE_STATE.Idle);
        Owner.SetChildrenActive(CopyUtil.NamePlate, true);
        (Owner.Rotation, Owner.Position) = (m_startRotation, m_startPos);
        SetAlpha(1f);
        m_doneCall?.Invoke();
    }

    protected override void OnCreate() => skin = new Skin(Owner);

    protected override void OnFrame()
    {
        if (!m_bDo)
            return;
        m_passTime += Time.Delta;
        Owner.Position = m_startPos + Flight * ShareOf(m_runTime);
        SetAlpha(1f - ShareOf(m_fadeTime));
        if (m_passTime >= MathF.Max(m_runTime, m_fadeTime))
            OnActionOver();
    }

    private float ShareOf(float seconds) => m_passTime < seconds ? m_passTime / seconds : 1f;
}
