using Engine;

namespace GameHost;

/// <summary>Casts a commander's skills without the player.</summary>
public sealed class CHeroAI : Component
{
    public bool AutoSkill { get; set; }

    public void SetBattleType(int nType) => throw new NotImplementedException();
}
