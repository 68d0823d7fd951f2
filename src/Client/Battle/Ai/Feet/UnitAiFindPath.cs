/*
 * Sets where the soldiers' collision layers begin. Lookout adds the camp to this base and shifts 1
 * by the sum, so camp 1 is searched with mask 1 << 17.
 */
using Engine;

namespace GameHost;

public sealed partial class UnitAiFindPath : Component
{
    /// <summary>A standing soldier is on this layer plus his camp.</summary>
    public const int BattleObstacle = 16;

    public bool OpenAIFindPath(MoveType moveType) => throw new NotImplementedException();

    public void CloseAIFindPath() => throw new NotImplementedException();

    public bool GetIsOpenAIFind() => throw new NotImplementedException();

    public bool GetIsCurMoveType(MoveType moveType) => throw new NotImplementedException();

    public void UnInitData() => throw new NotImplementedException();
}
