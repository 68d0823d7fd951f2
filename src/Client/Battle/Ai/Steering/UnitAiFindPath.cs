using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A unit's steering. It does no path finding: each step it turns the unit and moves it along its facing, according to the current
/// <see cref="MoveType"/>. While closed, it only keeps the unit facing its target.
/// </summary>
public sealed partial class UnitAiFindPath : Component, IBattleProvider
{
    /// <summary>
    /// Physics layer of standing units: this number plus their camp. Moving units are on <see cref="MovingLayer"/> and therefore block no
    /// other unit.
    /// </summary>
    public const int BattleObstacle = 16;

    internal const int MovingLayer = 0;
    private const float AssaultTurnRate = 720f;
    private const float FacingTolerance = 1f;
    private static readonly float CosOfFacing = MathF.Cos(FacingTolerance * RotationMath.ToRadians);

    /// <summary>State of the current move. The behaviour tree tasks set its detour and its pushing.</summary>
    internal CurrentMoveData CurrentMove;

    private CUnit unit = null!;

    private StatusManager Status => unit.GetStatusManager();

    private float TurnRate => UnitTurnEasing.RateFor(unit.m_collisionRadius);

    public void OnInitProvider() { }

    public void UpdateProvider() { }

    public void OnRegisterCUnit(CUnit unit) => this.unit = unit;

    /// <summary>
    /// Starts a move, replacing the current one. Closes the steering and returns false if the unit, or the target of a rush, is dead.
    /// </summary>
    public bool OpenAIFindPath(MoveType moveType)
    {
        var target = unit.CurTargetUnit;
        unit.IsOpenRotate = false;
        if (unit.UnitIsDead() || moveType is MoveType.Skill_Assault or MoveType.Skill_Raid && target?.UnitIsDead() != false)
        {
            CloseAIFindPath();
            return false;
        }
        CurrentMove.Type = moveType;
        CurrentMove.SecondsSinceTargetSearch = 0f;
        Owner.Layer = MovingLayer;
        if (moveType == MoveType.FixedDistanceAssault)
            CurrentMove.Heading = target is null ? Owner.Rotation : UnitTurnEasing.LookRotation(Owner.Position, target.Position);
        CurrentMove.AttackReach = unit.m_attackDistance + (target?.m_collisionRadius ?? 0f);
        return true;
    }

    /// <summary>Ends the move. A living unit changes to its combat idle animation; a dead one keeps its pose.</summary>
    public void CloseAIFindPath()
    {
        UnInitData();
        if (!unit.UnitIsDead())
            Status.PlayFightIdle(false);
        Owner.Layer = BattleObstacle + unit.m_camp;
    }

    /// <summary>Starts a move of this type, unless the unit is already making one. Returns false if the move cannot start.</summary>
    public bool EnsureMoving(MoveType moveType) => CurrentMove.Type == moveType || OpenAIFindPath(moveType);

    /// <summary>Ends the unit's current move. If there is none, does nothing, so as not to interrupt the unit's animation.</summary>
    public void Stop()
    {
        if (GetIsOpenAIFind())
            CloseAIFindPath();
    }

    public bool GetIsOpenAIFind() => CurrentMove.Type != MoveType.Stop_Move;

    public bool GetIsCurMoveType(MoveType moveType) => CurrentMove.Type == moveType;

    /// <summary>Ends the move without changing the unit's animation or layer.</summary>
    public void UnInitData() => CurrentMove = default;

    protected override void OnFixedStep()
    {
        if (unit?.CurTargetUnit is not { } target || unit.BFLogic is not { IsFighting: true, Pause: false })
            return;
        if (unit.UnitIsDead() || unit.FollowsGateLane())
            return;
        switch (CurrentMove.Type)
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

    /// <summary>Moves the unit by one step of a hop towards the target: it first turns on the spot and then moves straight ahead.</summary>
    private void HopTowards(CUnit target)
    {
        if (IsOverlapping(target)
            || !UnitTurnEasing.Step(Owner, CurrentMove.Heading, ref CurrentMove.TargetTurnProgress, AssaultTurnRate, FacingTolerance))
            Move(Owner.Forward);
    }

    /// <summary>
    /// Turns the unit to its target if necessary. Most units already face it, so the dot product saves the full calculation.
    /// </summary>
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
        CurrentMove.HeadingTurnProgress = 0f;
        UnitTurnEasing.Step(
            Owner, UnitTurnEasing.LookRotation(Owner.Position, target.Position), ref CurrentMove.TargetTurnProgress, TurnRate,
            FacingTolerance);
    }

    /// <summary>
    /// Whether the target is so close that no direction to it can be derived. The squared distance is compared with the radius itself, not
    /// with its square.
    /// </summary>
    private bool IsOverlapping(CUnit target) => Vector3.DistanceSquared(Owner.Position, target.Position) < unit.m_collisionRadius;

    private void Move(Vector3 direction)
    {
        if (EnsureMoveClip())
            Owner.Position += direction * (unit.Attributes.GetSpeed_Update() * Time.Delta);
    }

    /// <summary>
    /// Whether the unit's current animation allows it to move in this step. If the unit is idle, starts the running animation and returns
    /// false: it moves from the next step on.
    /// </summary>
    private bool EnsureMoveClip()
    {
        if (CurrentMove.Type == MoveType.FixedDistanceAssault)
            return true;
        if (CurrentMove.Type is MoveType.Skill_Move or MoveType.Skill_Assault or MoveType.Skill_Raid)
            return Status.CanFindPathTargetSkillMove();
        if (!Status.CanFindPathTarget())
            return false;
        if (Status.GetActionName() != ActionName.FightIdle_Name)
            return true;
        Status.PlayRun(MoveType.Normal_Move);
        return false;
    }
}
