using Engine;

namespace GameHost;

/// <summary>
/// Knows what a soldier is doing, and drives his animator: his posture, and the clip that was last asked for. The rules read only what is
/// recorded here and never the animator, so they come out the same when nothing is played.
/// </summary>
public sealed partial class StatusManager : Component
{
    private const float MinPace = 0.01f;
    private const float MinBaseSpeed = 0.1f;

    private CUnit unit = null!;
    private ROLE_STATE state;
    private string actionName = ActionName.Idle_Name;
    private bool isCanAttack;

    public Animator? ani { get; private set; }

    /// <summary>The kind of the clip last recorded.</summary>
    public ROLE_ANIMATION Action { get; set; } = ROLE_ANIMATION.Nothing;

    public Animator? GetAnimator() => ani;

    public float GetAnimatorSpeed() => ani?.Speed ?? 0f;

    public void SetAnimatorSpeed(float value) => ani?.Speed = value;

    public void SetAniBrekIn(bool status) => ani?.SetBool("breakIn", status);

    public bool GetIsCanAttack() => isCanAttack;

    public void SetIsCanAttack(bool isCan) => isCanAttack = isCan;

    /// <summary>A soldier of stone or ice keeps the pace he has.</summary>
    public void SetActionSpeed_Unit(float speed)
    {
        if (unit.IsPetrifaction || unit.IsFrozen)
            return;
        if (speed <= 0f)
            speed = MinPace;
        if (speed == unit.m_Speed_Action)
            return;
        unit.m_Speed_Action = speed;
        SetAnimatorSpeed(speed);
    }

    protected override void OnCreate()
    {
        unit = Owner.Get<CUnit>()!;
        ani = Owner.Get<Animator>();
    }

    protected override void OnFixedStep() => UpdateActionSpeed();

    /// <summary>His feet keep up with his speed, and his blows with his attack speed.</summary>
    internal void UpdateActionSpeed()
    {
        if (ani is null || unit.m_Pause)
            return;
        SetActionSpeed_Unit(state switch
        {
            ROLE_STATE.Walk or ROLE_STATE.Run => Math.Max(unit.m_Speed_Update, 0f) / (unit.m_Speed > 0f ? unit.m_Speed : MinBaseSpeed),
            ROLE_STATE.FightIdle => FightingPace(),
            _ => 1f,
        });
    }

    private float FightingPace()
    {
        var book = unit.m_InitiativenessManager;
        var isCasting = isInSequenceSkill() && !book.iCommonSkill_Additioning(book.GetSkillIDCur());
        return isCasting || book.GetCommonAtkCD() <= 0 ? 1f : (float)book.GetBaseCommonAtkCD() / book.GetCommonAtkCD();
    }
}
