using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Where he wants to go and which way he faces. The steering and the navigation move him.</summary>
public partial class CUnit
{
    public MoveType m_moveType;

    /// <summary>Degrees a second.</summary>
    public float m_rotateSpeed;

    /// <summary>How far his present turn has come, 0 to 1.</summary>
    public float lerp_tm;

    /// <summary>He turns to his target by himself.</summary>
    public bool IsOpenRotate { get; set; } = true;

    /// <summary>He is on a straight move to <see cref="AIMoveTargetPos"/>.</summary>
    public bool IsOpenAIMove { get; set; }

    public Vector3 AIMoveTargetPos { get; set; }

    public virtual void MoveAgent(Vector3 targetPosition, MoveType moveType) => throw new NotImplementedException();

    public virtual bool SeekDestination(Vector3 targetPos, bool iStop)
    {
        m_goalPosition = targetPos;
        return true;
    }

    public virtual void SetSkillMove(bool isSkillMove) => m_goalPosition = CurTargetUnit?.Position ?? m_goalPosition;

    public virtual void MoveAgentNavmesh(Vector3 targetPosition) => throw new NotImplementedException();

    public virtual void SetNavmeshAgentPos(Vector3 targetPosition) => throw new NotImplementedException();

    public virtual void NavmeshRunStop() => throw new NotImplementedException();

    public virtual bool CheckNavmeshEdge() => throw new NotImplementedException();

    public void CloseMoveMent() => throw new NotImplementedException();

    public void OpenNavmeshController() => throw new NotImplementedException();

    /// <summary>Switching it off also ends his navigation, until his next life.</summary>
    public void SetColliderStatus(bool isEnable) => throw new NotImplementedException();

    /// <summary>Scripts call it; soldiers avoid each other without it.</summary>
    public void SetRvoLock(bool isLock) { }

    /// <inheritdoc cref="SetRvoLock"/>
    public void SetRovAIRadius(float radius) { }

    public void UpdateTransformRotation(Vector3 targetPos) => throw new NotImplementedException();

    /// <summary>Turns a little towards his target.</summary>
    public void UpdateTransformRotation() => throw new NotImplementedException();

    /// <summary>Ends whatever lifts, throws, pulls or pushes him.</summary>
    public virtual void RemoveSuppressStatus() => throw new NotImplementedException();
}
