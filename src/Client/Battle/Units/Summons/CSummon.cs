using Engine;

namespace GameHost;

public sealed partial class CSummon : Component
{
    public void ReSetSummonLifeTime(float lifeTime) => throw new NotImplementedException();
}
