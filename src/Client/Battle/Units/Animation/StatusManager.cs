using Engine;

namespace GameHost;

/// <summary>
/// Tracks what a soldier is doing, and drives its animator: the posture, and the clip last played. Game rules read only what is recorded
/// here, never the animator, so a battle ends the same when nothing is played.
/// </summary>
public sealed partial class StatusManager : Component
{
    private const float MinClipSpeed = 0.01f;
    private const float MinBaseSpeed = 0.1f;

    private CUnit unit = null!;
    private ROLE_STATE state;
    private string actionName = ActionName.Idle_Name;
    private bool isCanAttack;

    public Animator? ani { get; private set; }

    /// <summary>The kind of the clip that was last recorded.</summary>
    public ROLE_ANIMATION Action { get; set; } = ROLE_ANIMATION.Nothing;

    public Animator? GetAnimator() => ani;

    public float GetAnimatorSpeed() => ani?.Speed ?? 0f;

    public void SetAnimatorSpeed(float value) => ani?.Speed = value;

    public void SetAniBrekIn(bool status) => ani?.SetBool("breakIn", status);

    public bool GetIsCanAttack() => isCanAttack;

    public void SetIsCanAttack(bool isCan) => isCanAttack = isCan;

    /// <summary>Sets the playing speed of the clips. Petrified and frozen soldiers keep theirs.</summary>
    public void SetActionSpeed_Unit(float speed)
    {
        if (unit.IsPetrifaction || unit.IsFrozen)
            return;
        if (speed <= 0f)
            speed = MinClipSpeed;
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

    /// <summary>Adapts the speed of the clips to the movement speed or the attack speed.</summary>
    internal void UpdateActionSpeed()
    {
        if (ani is null || unit.m_Pause)
            return;
        SetActionSpeed_Unit(state switch
        {
            ROLE_STATE.Walk or ROLE_STATE.Run => unit.Attributes.GetSpeed_Update() / (unit.m_Speed > 0f ? unit.m_Speed : MinBaseSpeed),
            ROLE_STATE.FightIdle => AttackClipSpeed(),
            _ => 1f,
        });
    }

    private float AttackClipSpeed()
    {
        var book = unit.m_InitiativenessManager;
        var isCasting = isInSequenceSkill() && !book.iCommonSkill_Additioning(book.GetSkillIDCur());
        return isCasting || book.GetCommonAtkCD() <= 0 ? 1f : (float)book.GetBaseCommonAtkCD() / book.GetCommonAtkCD();
    }
}
