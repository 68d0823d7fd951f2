using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A flyer that only shows.</summary>
public sealed class CProjectile_ex : Component
{
    public bool CreateOneBullet(CUnit sender, Vector3 senderPos, Vector3 targeterPos, float angle, float speed, string modeName) =>
        throw new NotImplementedException();

    public void SetLayer(int layer) => throw new NotImplementedException();
}
