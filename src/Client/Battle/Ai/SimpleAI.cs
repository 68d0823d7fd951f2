using Engine;

namespace GameHost;

public sealed partial class SimpleAI : Component
{
    public void init() => throw new NotImplementedException();

    public void SetSimpleAiIsStart(bool isStart) => throw new NotImplementedException();
}
