using Engine;

namespace GameHost;

/// <summary>What the privileges of an account add to its side of a battle. A value stays until the next battle overwrites it.</summary>
public sealed class BattlePrivilegeBuffManager
{
    private static readonly PerGame<BattlePrivilegeBuffManager> Current = new(() => new BattlePrivilegeBuffManager());

    private readonly Dictionary<BattlePrivilegeBuffType, float> own = [];
    private readonly Dictionary<BattlePrivilegeBuffType, float> enemy = [];

    public static BattlePrivilegeBuffManager Instance => Current.Value;

    public void InitData(BattlePrivilegeBuffType nBuffType, float nBuffValue, int nCamp) => ValuesOf(nCamp)[nBuffType] = nBuffValue;

    /// <summary>0 for a privilege that the camp does not have.</summary>
    public float GetPrivailegeBuffValue(BattlePrivilegeBuffType battlePrivilegeBuffType, int nCamp) =>
        ValuesOf(nCamp).GetValueOrDefault(battlePrivilegeBuffType);

    private Dictionary<BattlePrivilegeBuffType, float> ValuesOf(int camp) =>
        camp == CampIds.Self ? own : enemy;
}
