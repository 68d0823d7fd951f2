/*
 * Keeps a unit's radius and priority as plain values beside its movement calls. Assigning either
 * one only stores the number: no range is checked and no other member is called.
 */
using System.Numerics;
using Engine;

namespace GameHost;

public sealed partial class UnitNavMeshController : Component
{
    /// <summary>
    /// Has no initializer, so it reads 0 until somebody assigns it.
    /// </summary>
    public float Radius { get; set; }

    public int Priortiy { get; set; }

    public void Init() => throw new NotImplementedException();

    public void Open() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void SetUnitCamp(int nCamp) => throw new NotImplementedException();

    public void SetIsReading(bool isReading) => throw new NotImplementedException();

    public bool CheckForwardNavmeshEdge() => throw new NotImplementedException();

    public void MovetTo(Vector3 targetPos, float speed) => throw new NotImplementedException();

    public void StopRun() => throw new NotImplementedException();

    public void SetNavmeshAgentPos(Vector3 offset) => throw new NotImplementedException();
}
