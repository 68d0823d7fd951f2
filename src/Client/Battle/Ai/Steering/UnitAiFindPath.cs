using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A soldier's steering. It knows no paths: in every step it turns him and pushes him along his facing, in the manner of the
/// move it was opened with. Closed, it only keeps him facing his target.
/// </summary>
public sealed partial class UnitAiFindPath : Component, IBattleProvider
{
    /// <summary>A standing soldier is on this layer plus his camp. One who is steered is on none of them, and in nobody's way.</summary>
    public const int BattleObstacle = 16;

    internal const int MovingLayer = 0;
    private const float AssaultTurnRate = 720f;
    private const float FacingTolerance = 1f;
    private static readonly float CosOfFacing = MathF.Cos(FacingTolerance * EulerRotation.ToRadians);

    /// <summary>The tasks of his trees see to his way here.</summary>
    internal Walk Walk;

    private CUnit unit = null!;

    private StatusManager Status => unit.GetStatusManager();

    private float TurnRate => TurnEasing.RateFor(unit.m_collisionRadius);

    public void OnInitProvider() { }

    public void UpdateProvider() { }

    public void OnRegisterCUnit(CUnit unit) => this.unit = unit;

    /// <summary>Begins a move in the place of any other. False, and closed, when he is dead or has nobody alive to rush at.</summary>
    public bool OpenAIFindPath(MoveType moveType)
    {
        var target = unit.CurTargetUnit;
        unit.IsOpenRotate = false;
        if (unit.UnitIsDead() || moveType is MoveType.Skill_Assault or MoveType.Skill_Raid && target?.UnitIsDead() != false)
        {
            CloseAIFindPath();
            return false;
        }
        (Walk.Move, Walk.SecondsSinceTargetSearch, Owner.Layer) = (moveType, 0f, MovingLayer);
        if (moveType == MoveType.FixedDistanceAssault)
            Walk.Heading = target is null ? Owner.Rotation : TurnEasing.LookRotation(Owner.Position, target.Position);
        Walk.Reach = unit.m_attackDistance + (target?.m_collisionRadius ?? 0f);
        return true;
    }

    /// <summary>He stands, ready to fight; one who has fallen stays down.</summary>
    public void CloseAIFindPath()
    {
        UnInitData();
        if (!unit.UnitIsDead())
            Status.PlayFightIdle(false);
        Owner.Layer = BattleObstacle + unit.m_camp;
    }

    /// <summary>Opens it unless this move is under way.</summary>
    public bool EnsureMoving(MoveType moveType) => Walk.Move == moveType || OpenAIFindPath(moveType);

    /// <summary>Closes it if it is open; otherwise his clip goes on.</summary>
    public void Stop()
    {
        if (GetIsOpenAIFind())
            CloseAIFindPath();
    }

    public bool GetIsOpenAIFind() => Walk.Move != MoveType.Stop_Move;

    public bool GetIsCurMoveType(MoveType moveType) => Walk.Move == moveType;

    /// <summary>Closes it without touching his clip or his layer.</summary>
    public void UnInitData() => Walk = default;

    protected override void OnFixedStep()
    {
        if (unit?.CurTargetUnit is not { } target || unit.BFLogic is not { IsFighting: true, Pause: false })
            return;
        if (unit.UnitIsDead() || unit.FollowsGateLane())
            return;
        switch (Walk.Move)
        {
            case MoveType.Normal_Move:
                WalkTo(target);
                break;
            case MoveType.Skill_Move:
                Move(((target.Position - Owner.Position) with { Y = 0f }).Normalized());
                break;
            case MoveType.Skill_Assault or MoveType.Skill_Raid or MoveType.Charm_Move or MoveType.Taunt_Move:
                MoveStraightTo(target);
                break;
            case MoveType.SuddenStrike:
                Move(Owner.Forward);
                break;
            case MoveType.FixedDistanceAssault:
                HopTowards(target);
                break;
            default:
                if (!unit.m_BehaviorTreeReady)
                    LookAt(target);
                break;
        }
    }

    private void MoveStraightTo(CUnit target)
    {
        TurnTo(target);
        Move(Owner.Forward);
    }

    /// <summary>He turns on the spot first.</summary>
    private void HopTowards(CUnit target)
    {
        if (IsOverlapping(target) || !TurnEasing.Step(Owner, Walk.Heading, ref Walk.TurnToTarget, AssaultTurnRate, FacingTolerance))
            Move(Owner.Forward);
    }

    /// <summary>Most soldiers face their target already in most steps, and this is the cheap way to see it.</summary>
    private void LookAt(CUnit target)
    {
        var direction = (target.Position - Owner.Position) with { Y = 0f };
        if (Vector3.Dot(direction, Owner.Forward) < direction.Length() * CosOfFacing && !Status.IsSkillEndAction())
            TurnTo(target);
    }

    private void TurnTo(CUnit target)
    {
        if (unit.Aerially() || target.UnitIsDead() || IsOverlapping(target))
            return;
        Walk.TurnToHeading = 0f;
        TurnEasing.Step(Owner, TurnEasing.LookRotation(Owner.Position, target.Position), ref Walk.TurnToTarget, TurnRate, FacingTolerance);
    }

    /// <summary>Too close to tell a direction. The square of the distance is held against the radius itself.</summary>
    private bool IsOverlapping(CUnit target) => Vector3.DistanceSquared(Owner.Position, target.Position) < unit.m_collisionRadius;

    private void Move(Vector3 direction)
    {
        if (EnsureMoveClip())
            Owner.Position += direction * (unit.Attributes.GetSpeed_Update() * Time.Delta);
    }

    /// <summary>A soldier who stands ready breaks into a run, and moves from the next step on.</summary>
    private bool EnsureMoveClip()
    {
        if (Walk.Move == MoveType.FixedDistanceAssault)
            return true;
        if (Walk.Move is MoveType.Skill_Move or MoveType.Skill_Assault or MoveType.Skill_Raid)
            return Status.CanFindPathTargetSkillMove();
        if (!Status.CanFindPathTarget())
            return false;
        if (Status.GetActionName() != ActionName.FightIdle_Name)
            return true;
        Status.PlayRun(MoveType.Normal_Move);
        return false;
    }
}
